export { KycScreen as default } from '@/features/wallet/kyc/KycScreen';
