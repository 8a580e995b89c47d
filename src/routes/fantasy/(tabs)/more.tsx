export { FantasyMoreScreen as default } from '@/features/fantasy/account/FantasyMoreScreen';
