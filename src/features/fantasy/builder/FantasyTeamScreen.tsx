/*
 * Leads through three steps on one screen: picking players, a preview on the pitch, and choosing
 * the captains before the save. Match data goes into the builder, which holds the picks that all
 * three steps read and change. A team that is already being saved is looked up as well: it closes
 * the save and, for a change to this very team, fixes the builder to what was sent. The pick step
 * stays mounted below the other two, which are drawn over it, so its list survives the way there
 * and back.
 */
import { useCallback, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Platform, Pressable, ScrollView, StyleSheet, View, type ViewStyle } from 'react-native';

import { NO_FIGURE } from '@/market/money';
import { fantasyPlayerHref } from '@/navigation/fantasyLinks';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { useRs } from '@/theme/theme';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { Box, Icon } from '@/ui/primitives';
import { useCloseOnBack } from '@/ui/sheets/useCloseOnBack';

import { formatFantasyCredits, formatMatchDetail } from '../data/format';
import { useTeamSaveUnderWay } from '../data/mutations';
import { sideCounts } from '../data/teamRules';
import { FantasyListState } from '../kit/FantasyListState';
import { FantasyLockBanner } from '../kit/FantasyLockBanner';
import { FantasyPitchPreview } from '../teams/FantasyPitchPreview';
import { FantasyCaptainStep } from './FantasyCaptainStep';
import { FantasyLockPill } from './FantasyLockPill';
import { FantasyPickStep } from './FantasyPickStep';
import { FantasySelectionRulesModal } from './FantasySelectionRulesModal';
import { FantasyTeamBar } from './FantasyTeamBar';
import { FantasyTeamStats } from './FantasyTeamStats';
import { lineupBlockNote } from './lineupBlockNote';
import { useBuilderMatch } from './useBuilderMatch';
import { useFantasyTeamBuilder } from './useFantasyTeamBuilder';
import { useFocusOnReturn } from './useFocusOnReturn';
import { builtBody, useSaveTeam } from './useSaveTeam';

interface Props {
  cricketMatchId: string;
  /** Of the team to change; null for a new one. */
  teamNo: string | null;
  /** The contest that the team is made for. */
  joinContestNo: string | null;
}

/**
 * Local state and not a route: moving between steps keeps this component mounted, and with it the
 * picks. "preview" can be skipped, as Next on the list goes straight to "captain".
 */
type Step = 'pick' | 'preview' | 'captain';

/**
 * An empty body for looking up a save by team number alone. A team in the making has no number, so
 * with this body it finds no save of another new team. Kept outside the component, so it is the
 * same object on each render.
 */
const NOBODY = { pids: [], captainPid: '', viceCaptainPid: '' };

/** Picks eleven players, shows them on the pitch, names who leads them, and saves the team. */
export function FantasyTeamScreen({ cricketMatchId, teamNo, joinContestNo }: Props) {
  const { t } = useTranslation();
  const [step, setStep] = useState<Step>('pick');
  // Opened from the header and from the pick step alike, so it lives here above both.
  const [showsRules, setShowsRules] = useState(false);
  const match = useBuilderMatch(cricketMatchId, teamNo);
  const { squad, locked, sideOrder } = match;
  const { save, saving } = useSaveTeam({ cricketMatchId, teamNo, joinContestNo, locked });
  // Finds a change to this team that is still on its way, even one sent from an earlier visit to
  // the screen. It has to come before the builder, which takes the sent body from it.
  const change = useTeamSaveUnderWay({ cricketMatchId, teamNo, body: NOBODY });
  // True while this screen saves or a change to this team is under way. It keeps the builder from
  // being altered, so what is shown stays what was sent.
  const isFixed = saving || change !== null;
  // The fields after the spread win over fields of the same name in `match`. `sent` lets a
  // reopened team show the change on its way instead of the older saved lineup.
  const builder = useFantasyTeamBuilder({
    ...match,
    teamsFailed: Boolean(match.teamsError),
    teamNo,
    saving: isFixed,
    sent: change?.body ?? null,
  });
  // Compares the team as built now with saves under way, so it can only follow the builder. While
  // one new team is saved, an equal second one is held back; choose another vice-captain and the
  // bodies differ, so `double` is null again.
  const double = useTeamSaveUnderWay({ cricketMatchId, teamNo, body: builtBody(builder) });
  // Closes only the save button. The builder and Next go by `isFixed`, because a double has to
  // stay open to changes, the one way to make it a different team.
  const isSaving = isFixed || double !== null;
  const { rules, hydrated, picks, view, creditsLeft, byId } = builder;
  const { push } = useNavigationGuard();
  // Kept stable between renders, as it is handed down to the tiles of the list.
  const openPlayer = useCallback(
    (pid: string) => void push(fantasyPlayerHref(cricketMatchId, pid)),
    [push, cricketMatchId],
  );

  // With a player's page pushed on top, this screen is still mounted. Back then belongs to that
  // page, so `OnBack` is there only while this screen has the focus.
  const inFront = useOptionalIsFocused();
  // Whoever goes back from the captain's step wants another player, not to lose all eleven.
  const backToList = useCallback(() => setStep('pick'), []);
  useFocusOnReturn(step !== 'pick');

  const titles = {
    pick: t(teamNo === null ? 'fantasy.createTeam' : 'fantasy.editTeam'),
    preview: t('fantasy.teamPreview'),
    captain: t('fantasy.chooseCaptain'),
  };
  // Until both hold, the list state is drawn instead of the builder. Without `hydrated`, an
  // existing team would open with no players and could be saved over in that state.
  const isReady = rules !== null && hydrated;
  // Counts only before the builder has its team. If the list of teams fails on a later reload, the
  // picks on screen stay and no error replaces them.
  const failedTeams = hydrated ? null : match.teamsError;
  // Without a squad nothing can be shown, so its error comes first; the error of the teams matters
  // once the squad is there.
  const failure = squad ? failedTeams : match.error;
  // Opens both Next and Continue. The save asks for `teamOk` instead, because a valid lineup may
  // still lack its captains.
  const mayGoOn = builder.lineupOk && !locked;
  // Further on than the list, nothing else tells why the way is closed.
  const dropouts = !builder.lineupOk && view.missing > 0;
  const squadNote = dropouts ? t('fantasy.teamMissingPlayers', { count: view.missing }) : null;
  // On the first step `onBack` is undefined, which leaves Back to the frame; on the others it
  // returns to the list. For an existing team the loading state also covers a moment in which
  // nothing loads, nothing has failed and the builder is not hydrated yet, so no empty state
  // flashes up. Captains are looked up through `byId`, and a pick that is not found there is left
  // out by `flatMap`.
  return (
    <StackSubScreen
      title={titles[step]}
      scroll={false}
      onBack={step === 'pick' ? undefined : backToList}
      rightAction={
        <Box flexDirection="row" alignItems="center" style={styles.actions}>
          {!locked && squad?.lineupLockAt && <FantasyLockPill lockAt={squad.lineupLockAt} />}
          {rules && <RulesButton onPress={() => setShowsRules(true)} />}
        </Box>
      }
    >
      {step !== 'pick' && inFront && <OnBack go={backToList} />}
      {!isReady && (
        <Box padding="pageGutter">
          <FantasyListState
            loading={match.loading || match.teamsLoading || (teamNo !== null && failure === null)}
            error={failure}
            empty={false}
            emptyTitle=""
            emptyBody=""
          />
        </Box>
      )}
      {isReady && squad && (
        <>
          {locked && (
            <Box paddingHorizontal="space3" paddingVertical="space2">
              <FantasyLockBanner calledOff={squad.matchStatus === 'cancelled'} />
            </Box>
          )}
          <Box flex={1}>
            {/* Stays below the other steps, so that who comes back finds the list as it was. */}
            <View
              aria-hidden={step !== 'pick'}
              collapsable={false} // Android would lift the list's buttons above what covers them
              style={[styles.step, step !== 'pick' && styles.covered]}
            >
              <FantasyPickStep
                covered={step !== 'pick'}
                players={squad.players}
                rules={rules}
                sideOrder={sideOrder}
                sides={sideCounts(picks, sideOrder)}
                sideImages={match.sideImages}
                picked={picks.length}
                creditsLeft={Number.isNaN(creditsLeft) ? NO_FIGURE : formatFantasyCredits(creditsLeft)}
                roleCounts={view.roleCounts}
                selectedIds={builder.selectedSet}
                canAdd={builder.canAdd}
                onToggle={builder.toggle}
                onOpenPlayer={openPlayer}
                onShowRules={() => setShowsRules(true)}
                tournamentName={squad.tournamentName ?? null}
                matchDetail={formatMatchDetail(squad)}
                promo={match.topPrize && !locked ? t('fantasy.joinPromo', { amount: match.topPrize }) : null}
                note={lineupBlockNote(picks, rules, t)}
                previewDisabled={picks.length === 0}
                onPreview={() => setStep('preview')}
                nextLabel={t(isFixed ? 'fantasy.saving' : 'fantasy.next')}
                nextDisabled={!mayGoOn || isFixed}
                onNext={() => setStep('captain')}
              />
            </View>
            {step === 'preview' && (
              <Box style={StyleSheet.absoluteFill} backgroundColor="surfacePage">
                <ScrollView style={styles.step} showsVerticalScrollIndicator={false}>
                  <Box gap="space3" padding="space3">
                    <FantasyTeamStats view={view} rules={rules} />
                    <FantasyPitchPreview view={view} sideOrder={sideOrder} />
                  </Box>
                </ScrollView>
                <FantasyTeamBar
                  secondaryTitle={t('fantasy.editTeam')}
                  onSecondary={backToList}
                  note={squadNote}
                  primaryTitle={t('fantasy.continue')}
                  primaryDisabled={!mayGoOn}
                  onPrimary={() => setStep('captain')}
                />
              </Box>
            )}
            {step === 'captain' && (
              <Box style={StyleSheet.absoluteFill} backgroundColor="surfacePage">
                <ScrollView style={styles.step} showsVerticalScrollIndicator={false}>
                  <FantasyCaptainStep
                    players={picks.flatMap(({ id }) => byId.get(id) ?? [])}
                    rules={rules}
                    sideOrder={sideOrder}
                    captainId={builder.captainId}
                    viceCaptainId={builder.viceCaptainId}
                    onCaptain={builder.chooseCaptain}
                    onViceCaptain={builder.chooseVice}
                  />
                </ScrollView>
                <FantasyTeamBar
                  secondaryTitle={t('fantasy.teamPreview')}
                  onSecondary={() => setStep('preview')}
                  note={squadNote}
                  primaryTitle={t(isSaving ? 'fantasy.saving' : 'fantasy.saveTeam')}
                  primaryDisabled={!builder.teamOk || locked || isSaving}
                  onPrimary={() => void save(builder)}
                />
              </Box>
            )}
          </Box>
          <FantasySelectionRulesModal
            visible={showsRules}
            onClose={() => setShowsRules(false)}
            rules={rules}
          />
        </>
      )}
    </StackSubScreen>
  );
}

/** The phone's and the browser's Back, as long as this is there. */
function OnBack({ go }: { go: () => void }) {
  // A hook cannot be called under a condition, so this component carries it: mounting it takes
  // over Back and unmounting gives it back.
  useCloseOnBack(true, go);
  return null;
}

/**
 * Where `rs` leaves sizes unchanged, the icon of 20 with its padding is 34 wide and 38 high. The
 * `hitSlop` of 6 on each side makes that 46 by 50 to the touch without taking more room in the
 * header.
 */
function RulesButton({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Pressable
      role="button"
      aria-label={t('fantasy.selectionRulesTitle')}
      hitSlop={6}
      onPress={onPress}
      style={{ paddingHorizontal: rs(7), paddingVertical: rs(9) }}
    >
      <Icon name="info" size={rs(20)} color="textPrimary" />
    </Pressable>
  );
}

/**
 * The list is hidden by `visibility` and not by `display`, so it keeps its layout and scroll
 * position below the other steps. Only browsers know this style, hence the cast and the empty
 * default.
 */
const styles = StyleSheet.create({
  step: { flex: 1 },
  actions: { marginRight: -8 }, // the longest title needs the room
  // A browser's keyboard would still reach what is only covered.
  covered: Platform.select({ web: { visibility: 'hidden' } as ViewStyle, default: {} }),
});
