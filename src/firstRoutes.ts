/**
 * What the first screen is made of, for those who are signed in and for those who are not, and nothing else. In a browser
 * it comes with the page, since it is named here; any other route has a file of its own, which comes later.
 */
import './shell/firstQuestions';

/** Nobody calls it: the router runs of these what it shows. */
export const comeWithThePage = () => [
  require('./routes/_layout'),
  require('./routes/index'),
  require('./routes/(tabs)/_layout'),
  require('./routes/(tabs)/(explore)/_layout'),
  require('./routes/(tabs)/(explore)/index'),
  require('./routes/(auth)/_layout'),
  require('./routes/(auth)/phone'),
  // The router runs every layout with the first screen.
  require('./routes/kyc/_layout'),
  require('./routes/profile/_layout'),
  require('./routes/fantasy/_layout'),
  require('./routes/fantasy/(tabs)/_layout'),
];
