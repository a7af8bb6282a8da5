#pragma once

#include <exception>
#include <memory>
#include <string>

#include "base/cancellation.h"
#include "base/exception.h"
#include "client/gui/views/view_layer.h"
#include "client/gui/views/view_layer_info.h"

namespace qs::views {

class IViewProvider;

// The interface of a layer for the code that opens views on it.
class IMutableViewLayer : public IViewLayer {
 public:
  virtual void CreateView(std::shared_ptr<ViewData> data) = 0;
  virtual void SetFocus(bool hasFocus) = 0;
};

// Thrown to whoever opens a view on a layer that is still loading another one.
class LayerBusyException final : public ExceptionOf<LayerBusyException> {
  using ExceptionOf::ExceptionOf;
};

// Destroys a view as soon as it has played out, and only then creates the next one. Meanwhile, no tap reaches the view
// or what lies below it.
class ViewLayer : public Object, public IMutableViewLayer {
 public:
  ViewLayer(std::shared_ptr<ViewLayerInfo> info, IViewProvider& provider);

  const std::string& LayerId() const override { return _info->LayerId(); }
  IManagedView* CurrentView() const override { return _currentView.Get(); }
  bool HasFocus() const override { return _hasFocus; }
  bool IsFocusIgnored() const override { return _info->IsFocusIgnored; }
  bool HasView() const override { return _currentView || _loading; }

  void CreateView(std::shared_ptr<ViewData> data) override;
  void SetFocus(bool hasFocus) override;
  void ClearLayer() override;

 protected:
  ManagedView* Shown() const { return _currentView.Get(); }
  // The request that waits for the current view to play out, or null.
  const std::shared_ptr<ViewData>& NextView() const { return _nextView; }
  void CloseCurrentViewFor(std::shared_ptr<ViewData> next);
  void InstantiateView(std::shared_ptr<ViewData> data, bool isReplacement);
  void OpenNextView() { InstantiateView(std::exchange(_nextView, nullptr), /*isReplacement=*/true); }
  void DestroyCurrentView();
  // Opens the waiting request, or raises AllViewsRemoved if the layer is empty.
  void GoOn();

  virtual void OnViewClosed();
  virtual void OnReplacementFailed() {}

 private:
  // A request whose view is being created. Each attempt gets a new object, because the same request can be reopened.
  struct Loading {
    std::shared_ptr<ViewData> Data;
    bool IsReplacement;
    CancellationSource Dropped;
  };

  void OnInstantiated(const std::shared_ptr<Loading>& loading, Handle<ManagedView> view);
  void OnFailed(const std::shared_ptr<Loading>& loading, const std::exception_ptr& failure);
  void DestroyUnseen(const Loading& loading, ManagedView& view);
  void SetView(ManagedView& view, std::shared_ptr<ViewData> data);
  void OnViewOpened(const Handle<ManagedView>& view, const std::shared_ptr<ViewData>& data);
  void OnRemoveStarted();
  void SetShielded(bool isShielded);

  const std::shared_ptr<ViewLayerInfo> _info;
  IViewProvider& _provider;
  Handle<ManagedView> _currentView;
  Handle<GameObject> _shield;  // catches the taps; null until the first view plays out
  Action _onViewOpened;
  std::shared_ptr<ViewData> _nextView;
  std::shared_ptr<Loading> _loading;
  bool _hasFocus = false;
  bool _isLeaving = false;  // the current view is being destroyed
};

}  // namespace qs::views
