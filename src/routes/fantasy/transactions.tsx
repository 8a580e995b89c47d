export { FantasyTransactionsScreen as default } from '@/features/fantasy/history/FantasyTransactionsScreen';
