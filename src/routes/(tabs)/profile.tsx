export { ProfileScreen as default } from '@/features/social/account/ProfileScreen';
