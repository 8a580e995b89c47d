export { default } from '@/routes/(auth)/set-pin';
