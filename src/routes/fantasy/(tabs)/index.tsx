export { FantasyMatchesScreen as default } from '@/features/fantasy/home/FantasyMatchesScreen';
