export { FantasyTabsLayout as default } from '@/features/fantasy/tabs/FantasyTabsLayout';
