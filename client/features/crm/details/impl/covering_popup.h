#pragma once

namespace qs::views {
class CataloguedView;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::crm {

// Closes a popup that covers the screen during a wait, unless another one has replaced it.
void CloseCover(views::IQuellstarViewManager& viewManager, const views::CataloguedView& cover);

}  // namespace qs::crm
