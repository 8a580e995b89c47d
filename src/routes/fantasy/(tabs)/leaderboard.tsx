export { FantasyLeaderboardTabScreen as default } from '@/features/fantasy/leaderboard/FantasyLeaderboardTabScreen';
