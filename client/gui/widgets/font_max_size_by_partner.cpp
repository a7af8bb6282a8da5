/*
 * Copies the partner text's current size into this text's maximum, whenever a subclass's lifecycle
 * method asks.
 */
#include "client/gui/widgets/font_max_size_by_partner.h"

template class qs::KnownComponent<qs::widgets::FontMaxSizeByPartner>;
template class qs::KnownComponent<qs::widgets::FontMaxSizeByPartnerOnStart>;

namespace qs::widgets {

void BaseFontMaxSizeByPartner::SetMaxFontSize() { _text->MaxFontSize = ParentText->CurrentFontSize(); }

}  // namespace qs::widgets
