/*
 * Reads symptom categories, and page by page what belongs to one.
 */
import { get, type Paging } from '@/services/endpoints'

export const symptomClient = {
  getSymptomTypeList: get('symptom/category'),
  getSymptomList: get<'symptom_category_id' | Paging>('symptom/category/rels'),
}
