import { Redirect } from 'expo-router';

/** Published links call the list of events so; it is the explore tab. */
export default function EventsRoute() {
  return <Redirect href="/" />;
}
