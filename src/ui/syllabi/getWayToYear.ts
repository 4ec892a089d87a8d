import type { User } from '@/model/models/User';
import { canRoleChangeSyllabusIntervals } from '@/model/syllabi/intervals';

/** The sentence that tells where to choose another year; nothing for who can't. */
export const getWayToYear = (user: User) =>
  canRoleChangeSyllabusIntervals(user) ? ' Escolha esse ano em "Meus materiais", no seu perfil.' : '';
