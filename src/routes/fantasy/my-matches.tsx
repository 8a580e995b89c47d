export { FantasyMyMatchesScreen as default } from '@/features/fantasy/mine/FantasyMyMatchesScreen';
