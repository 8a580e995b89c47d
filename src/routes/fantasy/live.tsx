export { FantasyLiveMatchesScreen as default } from '@/features/fantasy/home/FantasyLiveMatchesScreen';
