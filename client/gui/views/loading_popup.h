#pragma once

#include "base/container.h"

namespace qs::views {
class CataloguedView;
class IQuellstarViewManager;
class IViewManager;
}  // namespace qs::views

namespace qs::account {

// Covers the screen while the networks and the backend work. The player cannot close it.
class LoadingPopup final : public Object {
 public:
  explicit LoadingPopup(const views::CataloguedView& view) : _view(view) {}

  void Open();
  // If the popup is still opening, closes it as soon as it has opened. Does nothing if another view has replaced it.
  void Close();

 private:
  const views::CataloguedView& _view;
  bool _isOpen = false;
  bool _closesOnceOpen = false;
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  views::IViewManager& _layers = Inject<views::IViewManager>();
};

}  // namespace qs::account
