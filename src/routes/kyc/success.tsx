export { KycSuccessScreen as default } from '@/features/wallet/kyc/KycSuccessScreen';
