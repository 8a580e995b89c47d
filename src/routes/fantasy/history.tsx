export { FantasyPlayingHistoryScreen as default } from '@/features/fantasy/history/FantasyPlayingHistoryScreen';
