export { default } from '../../../../src/routes/order/[orderId]';
