import type { User } from '@/model/models/User';
import { canRoleChangeSyllabusIntervals } from '@/model/syllabi/intervals';

/** Says where people can choose another calendar year. Empty for those who can't choose one. */
export const getWayToYear = (user: User) =>
  canRoleChangeSyllabusIntervals(user) ? ' Escolha esse ano em "Meus materiais", no seu perfil.' : '';
