/*
 * Sets up an item with a picture and one or more option buttons, each of which triggers the same
 * click.
 */
#include "client/features/inbox/screens/ui/crm_inbox_general_view.h"

#include "client/features/crm/crm_kinds.h"
#include "client/features/inbox/crm_inbox_item.h"

template class qs::KnownComponent<qs::inbox::CrmInboxGeneralView>;

namespace qs::inbox {

void CrmInboxGeneralView::SetUpView(ItemPtr item, std::shared_ptr<assets::ICachedTexture> picture, Action click) {
  CrmInboxItem = std::move(item);
  Picture->SetCachedTexture(std::move(picture));
  Click = std::move(click);
  // An item with three targets gets three buttons if its kind is Multiple, and a single one
  // otherwise.
  const bool hasSeveral = crm::KindOf(CrmInboxItem->Target()) == crm::CrmTargetKind::Multiple;
  CreateButtons(hasSeveral ? static_cast<int>(CrmInboxItem->Targets().size()) : 1);
  OptionClicked += [this](int) { Click(); };
}

}  // namespace qs::inbox
