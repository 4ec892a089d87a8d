import type { TagData, TagKind } from '@/model/records/tags';
import { expected, fields, label, text } from './readers';

export const tagAdapter = {
  fromRemote(json: unknown): TagData {
    const read = fields(json);
    return { id: read('id', text), name: read('name', label), kindId: read('kind_id', expected(text)) };
  },
};

export const tagKindAdapter = {
  fromRemote(json: unknown): TagKind {
    const read = fields(json);
    return { id: read('id', text), name: read('name', label) };
  },
};
