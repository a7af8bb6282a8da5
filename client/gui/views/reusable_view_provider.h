#pragma once

#include <vector>

#include "base/log/log.h"
#include "engine/scene/fields.h"
#include "engine/scene/game_object.h"

namespace qs::views {

// A pooled list item.
class IReusableView {
 public:
  virtual ~IReusableView() = default;
  virtual void Initialise() = 0;  // called when taken from the pool
  virtual void Dispose() = 0;     // called when returned to the pool
};

// A pool of list items, so that few of them have to be created.
template <class TView>
class ReusableViewProvider : public Component {
 public:
  TemplateRef<TView> Template{"_template"};
  RefList<TView> PreloadedViews{"_preloadedViews"};
  Ref<GameObject> Container{"_container", Presence::Optional};  // defaults to this object

  void OnCreated() override {
    std::vector<TView*> preloaded;
    for (const auto& each : PreloadedViews) preloaded.push_back(each.Get());
    ReturnViews(preloaded);
  }

  TView& GetView() {
    TView& view = TakeFree();
    view.Owner().SetActive(true);
    view.Initialise();
    return view;
  }
  std::vector<TView*> GetViews(int count) {
    if (count <= 0) Log::Warn(this, "Attempting to get invalid amount {0} of views", count);
    std::vector<TView*> views;
    for (int i = 0; i < count; ++i) views.push_back(&GetView());
    return views;
  }

  void ReturnView(TView* view) {
    if (!view) return Log::Warn(this, "Attempting to return a null view. Please double check usage");
    view->Owner().SetActive(false);
    view->Dispose();
    _free.push_back(view);
  }
  // Goes in reverse, so that GetView hands the views out again in the same order.
  void ReturnViews(const std::vector<TView*>& views) {
    for (auto each = views.rbegin(); each != views.rend(); ++each) ReturnView(*each);
  }

 private:
  TView& TakeFree() {
    while (!_free.empty()) {
      const Handle<TView> view = _free.back();
      _free.pop_back();
      if (view) return *view;
    }
    return Template.Create(Container ? Container.Get() : &Owner());
  }

  std::vector<Handle<TView>> _free;
};

}  // namespace qs::views
