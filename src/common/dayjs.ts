import dayjs from 'dayjs';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import isoWeek from 'dayjs/plugin/isoWeek';
import 'dayjs/locale/pt-br';

dayjs.extend(customParseFormat);
dayjs.extend(isoWeek);
dayjs.locale('pt-br');

/** Import the date library from here only, so that the locale is always set. */
export { dayjs };
