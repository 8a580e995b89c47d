export { FantasyPointsSystemScreen as default } from '@/features/fantasy/points/FantasyPointsSystemScreen';
