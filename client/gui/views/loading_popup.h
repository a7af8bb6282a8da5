#pragma once

#include "base/container.h"

namespace qs::views {

class CataloguedView;
class IQuellstarViewManager;
class IViewManager;

// Covers the screen while the client waits for something. The player cannot close it. Made by the container:
//
//   _container.Create<LoadingPopup>(ViewDefinitions::CrmSendingDetails);
class LoadingPopup final : public Object {
 public:
  explicit LoadingPopup(const CataloguedView& view) : _view(view) {}

  void Open();
  // If the popup is still opening, closes it as soon as it has opened. Does nothing if another view has replaced it.
  void Close();

 private:
  const CataloguedView& _view;
  bool _isOpen = false;
  bool _closesOnceOpen = false;
  IQuellstarViewManager& _viewManager = Inject<IQuellstarViewManager>();
  IViewManager& _layers = Inject<IViewManager>();
};

}  // namespace qs::views
