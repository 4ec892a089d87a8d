import dayjs from 'dayjs';
import calendar from 'dayjs/plugin/calendar';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import isoWeek from 'dayjs/plugin/isoWeek';
import 'dayjs/locale/pt-br';

dayjs.extend(calendar);
dayjs.extend(customParseFormat);
dayjs.extend(isoWeek);
dayjs.locale('pt-br');

/** Import the date library from here only, so that the locale is always set. */
export { dayjs };
