export { HomeExploreScreen as default } from '@/features/explore/preview/HomeExploreScreen';
