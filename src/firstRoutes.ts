/**
 * What the first screen is made of, for those who are signed in and for those who are not, and nothing else. In a browser
 * it comes with the page in one file, since it is imported here; any other route has a file of its own, which comes when it
 * is opened.
 */
import './shell/firstQuestions';
import './routes/_layout';
import './routes/index';
import './routes/(tabs)/_layout';
import './routes/(tabs)/(explore)/_layout';
import './routes/(tabs)/(explore)/index';
import './routes/(auth)/_layout';
import './routes/(auth)/phone';
