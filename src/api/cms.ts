import { isRecord, readList, readRecord, readText, type UnknownRecord } from '@/core/read';
import { TAG, userApi } from '@/core/requestCache';
import { userApi as client } from '@/core/userApiClient';

import { qraftInvokeArgs, qraftReadFn } from './adapters';
import { tellingMarkets } from './marketNews';
import { coerceEventMarketSummary } from './markets';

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

/** Sections place events alone or in a row, each with the market that stands for it. */
const marketsOfScreen = ({ sections }: CmsScreen) =>
  sections
    .flatMap(({ item, items }) => [readRecord(item), ...readList(items, (row) => row)])
    .flatMap(({ primaryMarket }) =>
      isRecord(primaryMarket) ? [coerceEventMarketSummary(primaryMarket)] : [],
    );

export const cmsApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    getCmsScreen: build.query({
      queryFn: (key: string) =>
        qraftReadFn(
          ...tellingMarkets(
            () => client().v1.cmsControllerGetPublished(qraftInvokeArgs({ path: { key } })),
            coerceCmsScreen,
            marketsOfScreen,
          ),
        ),
      providesTags: [{ type: TAG.Cms, id: 'LIST' }],
    }),
  }),
});

export const { useGetCmsScreenQuery } = cmsApi;
