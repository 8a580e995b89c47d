export { FantasyAccountScreen as default } from '@/features/fantasy/account/FantasyAccountScreen';
