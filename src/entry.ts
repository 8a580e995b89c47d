import './core/olderBrowsers';
// Before the rest: the modules behind the router draw random bytes, some of them while they load.
import './core/randomSource';
import './core/backgroundPush';
import 'expo-router/entry';
import './firstRoutes';
import './nextScreens';
