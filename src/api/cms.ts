import { readList, readRecord, readText, type UnknownRecord } from '@/core/read';
import { TAG, userApi } from '@/core/requestCache';
import { userApi as client } from '@/core/userApiClient';

import { qraftInvokeArgs, qraftReadFn } from './adapters';

/** What a section holds depends on its type; whoever draws the type reads the rest. */
export interface CmsSection extends UnknownRecord {
  type: string;
}

/** A screen as the editors published it. */
export interface CmsScreen extends UnknownRecord {
  sections: CmsSection[];
}

export function coerceCmsScreen(body: unknown): CmsScreen {
  const screen = readRecord(body);
  const sections = readList(screen.sections, (section) => ({ ...section, type: readText(section.type) }));
  return { ...screen, sections };
}

export const cmsApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    getCmsScreen: build.query({
      queryFn: (key: string) =>
        qraftReadFn(
          () => client().v1.cmsControllerGetPublished(qraftInvokeArgs({ path: { key } })),
          coerceCmsScreen,
        ),
      providesTags: [{ type: TAG.Cms, id: 'LIST' }],
    }),
  }),
});

export const { useGetCmsScreenQuery } = cmsApi;
