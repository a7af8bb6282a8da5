/*
 * Closing works by layer, so the check comes first: a popup that had replaced the cover would be
 * closed instead.
 */
#include "client/features/crm/details/impl/covering_popup.h"

#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::crm {

void CloseCover(views::IQuellstarViewManager& viewManager, const views::CataloguedView& cover) {
  if (viewManager.IsViewOpen(*cover)) viewManager.CloseCurrentViewOnLayer(cover->LayerId);
}

}  // namespace qs::crm
