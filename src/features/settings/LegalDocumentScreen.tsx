/*
 * Lays out a legal document handed in by the caller: its date, an introduction, numbered sections
 * and a line with the support address that opens the mail app. It holds no state and loads
 * nothing; the title and the texts are drawn as given, and only the date label is translated here.
 */
import { useTranslation } from 'react-i18next';
import { Linking } from 'react-native';

import { SUPPORT_EMAIL } from '@/navigation/links';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { Box, Text } from '@/ui/primitives';

import type { LegalDocument } from './legalDocuments';

const Paragraph = ({ children }: { children: string }) => <Text variant="body">{children}</Text>;

/** A text of the law, from its date to where questions go. */
export function LegalDocumentScreen({ title, document }: { title: string; document: LegalDocument }) {
  const { t } = useTranslation();
  const { lastUpdated, intro, sections, supportLabel } = document;
  // Section numbers come from the position in the array, so index 0 is headed "1." and moving a
  // section renumbers those after it. Headings and texts serve as React keys: headings must differ
  // within a document, and texts within one list of a section. `bullets` and `closing` may be left
  // out; they then count as empty and draw nothing.
  return (
    <StackSubScreen title={title}>
      <Box gap="space4" paddingTop="space4" paddingHorizontal="pageGutter">
        <Text variant="caption" fontVariant={['tabular-nums']}>
          {t('common.lastUpdated', { date: lastUpdated })}
        </Text>
        <Paragraph>{intro}</Paragraph>
        {sections.map(({ title: heading, paragraphs, bullets = [], closing = [] }, place) => (
          <Box key={heading} gap="space2">
            <Text variant="bodyStrong" role="heading">
              {`${place + 1}. ${heading}`}
            </Text>
            {paragraphs.map((text) => (
              <Paragraph key={text}>{text}</Paragraph>
            ))}
            {bullets.map((text) => (
              <Box key={text} flexDirection="row" gap="space2" paddingLeft="space2">
                <Text variant="body">•</Text>
                <Text variant="body" flex={1}>
                  {text}
                </Text>
              </Box>
            ))}
            {closing.map((text) => (
              <Paragraph key={text}>{text}</Paragraph>
            ))}
          </Box>
        ))}
        <Text variant="body">
          {`${supportLabel} `}
          <Text
            variant="bodyStrong"
            color="brand600"
            role="link"
            onPress={() => void Linking.openURL(`mailto:${SUPPORT_EMAIL}`).catch(() => {})}
          >
            {SUPPORT_EMAIL}
          </Text>
        </Text>
      </Box>
    </StackSubScreen>
  );
}
