export { DesignSystemScreen as default } from '@/features/design-system/DesignSystemScreen';
