export { default } from '@/routes/(auth)/phone';
