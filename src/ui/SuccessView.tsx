export { ErrorView as SuccessView } from './ErrorView';
