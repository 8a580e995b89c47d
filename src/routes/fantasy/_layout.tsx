export { FantasyLayout as default } from '@/features/fantasy/tabs/FantasyLayout';
