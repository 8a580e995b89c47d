export { default } from '@/routes/(auth)/pin';
