/*
 * Gathers the Hindi namespaces into one catalogue, which the language loader imports only when
 * Hindi is asked for. Each property name becomes the first part of a text key, so `common` holds
 * what `t('common.yes')` reads. `theme` has no module of its own: it comes with `settings`.
 */
import type { Catalogue } from '../types';
import { activity } from './activity';
import { auth } from './auth';
import { casino } from './casino';
import { common } from './common';
import { copy } from './copy';
import { cricket } from './cricket';
import { event } from './event';
import { explore } from './explore';
import { fantasy } from './fantasy';
import { filters } from './filters';
import { football } from './football';
import { kyc } from './kyc';
import { leaderboard } from './leaderboard';
import { market } from './market';
import { nav } from './nav';
import { notifications } from './notifications';
import { portfolio } from './portfolio';
import { profile } from './profile';
import { settings, theme } from './settings';
import { tabs } from './tabs';
import { tennis } from './tennis';
import { topic } from './topic';
import { trading } from './trading';
import { wallet } from './wallet';
import { weather } from './weather';
import { youtube } from './youtube';

/**
 * The annotation makes a forgotten namespace a type error here, instead of English text on a Hindi
 * screen.
 */
export const hi: Catalogue = {
  common,
  auth,
  activity,
  copy,
  explore,
  fantasy,
  settings,
  portfolio,
  wallet,
  trading,
  filters,
  tabs,
  nav,
  notifications,
  cricket,
  market,
  event,
  profile,
  leaderboard,
  casino,
  kyc,
  theme,
  football,
  tennis,
  topic,
  weather,
  youtube,
};
