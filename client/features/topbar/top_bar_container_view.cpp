#include "client/features/topbar/top_bar_container_view.h"

#include "client/features/topbar/ui/top_bar_view_provider.h"

namespace qs::topbar {

// Defined here so that screens do not need the bar's private headers.
TopBarContainerView::TopBarContainerView() : TopBarProvider("_topBarProvider") {}
TopBarContainerView::~TopBarContainerView() = default;

void TopBarContainerView::SetupTopBarView(bool isNew) {
  _topBarView = &TopBarProvider->GetTopBarTemplate(isNew).Create(&Owner());
  AddSubView(*_topBarView);
  if (ShouldUpdateSaleTimerSortingLayer) _topBarView->SetSaleTimerCanvas();
}

RectTransform& TopBarContainerView::TopBarRectTransform() const { return *_topBarView->MainContainer; }

}  // namespace qs::topbar
