/*
 * Shows the risk disclosure in the shared legal screen, with a translated title and a fixed
 * document.
 */
import { useTranslation } from 'react-i18next';

import { LegalDocumentScreen } from '@/features/settings/LegalDocumentScreen';
import { RISK_DISCLOSURE_DOCUMENT } from '@/features/settings/legalDocuments';

export default function RiskDisclosureRoute() {
  const { t } = useTranslation();
  return <LegalDocumentScreen title={t('common.riskDisclosureTitle')} document={RISK_DISCLOSURE_DOCUMENT} />;
}
