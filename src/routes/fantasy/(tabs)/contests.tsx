export { FantasyContestsScreen as default } from '@/features/fantasy/mine/FantasyContestsScreen';
