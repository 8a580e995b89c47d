/*
 * Shows the terms in the shared legal screen, with a translated title and a fixed document.
 */
import { useTranslation } from 'react-i18next';

import { LegalDocumentScreen } from '@/features/settings/LegalDocumentScreen';
import { TERMS_DOCUMENT } from '@/features/settings/legalDocuments';

export default function TermsRoute() {
  const { t } = useTranslation();
  return <LegalDocumentScreen title={t('common.termsTitle')} document={TERMS_DOCUMENT} />;
}
