/*
 * Sets up the whole world in one call. The cricket season and the bitcoin story are kept on the
 * world as well as told to it, while events that may be opened anew go to again as functions
 * rather than as finished events. askHeadlines calls again itself, so it stands without it here.
 */
import type { World } from '../world';
import { Bitcoin } from './bitcoin';
import { CricketSeason, openRainyTest, openTestMatch, openTestOfNamesakes } from './cricket/season';
import { announceDebate, openElection } from './elections';
import { again } from './fixtures';
import { openCup, playFootball } from './football/season';
import { askHeadlines } from './headlines';
import { openAssembly, openInquiry, openParliament, STATES } from './politics';
import { meetSisters, playOpen } from './tennis/season';
import { CITIES, openWeather } from './weather';
import { askInOddWords } from './wordings';
import { CHANNELS, openCounter } from './youtube';

/**
 * Everything that the world starts with, and what follows when it is over. Matches are played at a multiple of their
 * speed, so that one sees them begin and end.
 */
export function openSeason(world: World) {
  world.cricket = new CricketSeason(world);
  world.tell(world.cricket);
  playFootball(world);
  playOpen(world);
  world.bitcoin = new Bitcoin(world);
  world.tell(world.bitcoin);

  again(world, () => openTestMatch(world));
  again(world, () => openRainyTest(world));
  again(world, () => openCup(world));
  for (const city of CITIES) again(world, () => openWeather(world, city));
  // A channel with two counts gets two calls of again. Both loop variables are constants of their
  // round, so each function keeps its own pair however late it runs.
  for (const channel of CHANNELS) {
    for (const count of channel.counts) again(world, () => openCounter(world, channel, count));
  }
  again(world, () => openParliament(world));
  again(world, () => openInquiry(world));
  for (const state of STATES) again(world, () => openAssembly(world, state));
  again(world, () => openElection(world));
  again(world, () => announceDebate(world));
  meetSisters(world);
  again(world, () => openTestOfNamesakes(world));
  askInOddWords(world);
  askHeadlines(world);
}
