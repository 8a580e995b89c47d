export { KycLayout as default } from '@/features/wallet/kyc/KycLayout';
