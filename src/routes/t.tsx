export { SharedTicketScreen as default } from '@/features/wallet/ticket/SharedTicketScreen';
