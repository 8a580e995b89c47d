export { HomeExploreScreen as default } from '@/features/explore/cards/HomeExploreScreen';
