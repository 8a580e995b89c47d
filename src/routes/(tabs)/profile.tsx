export { AccountScreen as default } from '@/features/wallet/balance/AccountScreen';
