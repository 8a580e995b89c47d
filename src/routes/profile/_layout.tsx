export { ProfileStackLayout as default } from '@/features/social/community/ProfileStackLayout';
