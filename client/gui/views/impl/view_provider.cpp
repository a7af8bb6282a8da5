/*
 * Creates and destroys the view objects for the layers. Load picks an asset path by orientation
 * and skin, gets the template at once or over several frames, and passes it to Create. Create
 * copies the template under the layer's parent, fills in the skins and connects the presenters, so
 * the promise yields a view that is ready to be shown. Exceptions from the creation, and those a
 * view logs later, end in OnExceptionLogged, which reports them with a restart.
 */
#include "client/gui/views/impl/view_provider.h"

#include <optional>

#include "base/log/kit_log.h"
#include "base/promise_bridge.h"
#include "base/scope_guard.h"
#include "base/text.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/assets/feature_skins_model.h"
#include "client/gui/views/feature_skin_placeholder_helper.h"
#include "client/gui/views/impl/sub_view_initialiser.h"
#include "client/gui/views/impl/view_failures.h"
#include "client/gui/views/interaction_manager.h"
#include "client/gui/views/legacy_view.h"
#include "client/gui/views/missing_view_template_exception.h"
#include "client/gui/views/orientation_manager.h"
#include "client/gui/views/quellstar_view_manager.h"

namespace qs::views {

IQuellstarOrientationManager& ViewProvider::OrientationManager() const {
  // Looked up at each call, so the provider can be constructed without the orientation manager.
  return _container.Get<IQuellstarOrientationManager>();
}
IQuellstarViewManager& ViewProvider::AppViewManager() const { return _container.Get<IQuellstarViewManager>(); }

std::shared_ptr<IPromise<Handle<ManagedView>>> ViewProvider::Instantiate(std::shared_ptr<ViewData> data,
                                                                         GameObject& parent, CancellationToken token) {
  return ToPromise(Load({std::move(data), &parent, std::move(token)}));
}

ViewProvider::Template ViewProvider::Choose(const ViewDefinition& definition) const {
  const std::string& path =
      OrientationManager().IsPortrait() ? definition.PortraitAssetPath : definition.LandscapeAssetPath;
  if (!definition.SupportsReSkin()) return {path, path};
  const std::string skinned = _featureSkins.GetAssetPathForSkin(definition, path);
  // A blank path means that there is no skin. With the default "a", a skinned path "b" gives {b,
  // a} and a blank one gives {a, a}. The default goes along as the fallback for a skin that fails
  // to load.
  return {Trim(skinned).empty() ? path : skinned, path};
}

// The coroutines here take the order by value, so that its data and token stay valid while they
// are suspended.
ViewProvider::NewView ViewProvider::Load(Order order) {
  const Template chosen = Choose(*order.Data->Definition);
  if (order.Data->Definition->LoadAsync) co_return co_await LoadOverFrames(chosen, order);
  co_return co_await Create(_assetBundles.LoadAsset<GameObject>(chosen.Path), order);
}

// Input is blocked until the view's creation, or its load without the skin, has started.
ViewProvider::NewView ViewProvider::LoadOverFrames(Template chosen, Order order) {
  // Declared out here so that the creation is awaited after the guard has unblocked the input, and
  // outside the try block. Awaited inside it, a failure of the creation would be taken for a
  // corrupt skin.
  std::optional<NewView> creating;
  {
    auto loading = _assetBundles.LoadAssetAsync<GameObject>(chosen.Path);
    // Comes after the load call, so that an exception from that call cannot leave the input
    // blocked.
    _interactionManager.BeginInputBlocking();
    // Does nothing if the client is destroyed meanwhile.
    const ScopeGuard unblock(Action(&_container, [this] { _interactionManager.EndInputBlocking(); }));
    try {
      creating = Create(co_await std::move(loading), order);
    } catch (...) {
      // Only a skin has something to fall back on. After a cancellation the failure says nothing
      // about the skin, which must then not be cleared.
      if (!chosen.IsFromSkin() || order.Token.IsCancelled()) throw;
      const std::string& feature = order.Data->Definition->FeatureName;
      ReportSkinFailure(std::current_exception(), feature, _errorReporter);
      _featureSkins.ClearCorruptSkin(feature);
      creating = LoadWithoutSkin(chosen.DefaultPath, order);
    }
  }
  co_return co_await std::move(*creating);
}

ViewProvider::NewView ViewProvider::LoadWithoutSkin(std::string path, Order order) {
  auto original = co_await _assetBundles.LoadAssetAsync<GameObject>(std::move(path));
  co_return co_await Create(std::move(original), order);
}

// Checks the token first: after a soft restart a missing template is not an error, and a new presenter would act for
// the old run.
ViewProvider::NewView ViewProvider::Create(std::shared_ptr<GameObject> original, Order order) {
  const auto& [data, parent, token] = order;
  token.ThrowIfCancelled();
  Handle<GameObject> made;
  try {
    if (!original) throw MissingViewTemplateException(data->Definition->ViewId);
    const auto skins = Make<FeatureSkinPlaceholderHelper>(_featureSkins, _assetBundles, _errorReporter);
    co_await skins->LoadPlaceholderTemplates(original);
    // The run may have ended while the placeholder templates were loading; no object has been made
    // yet at this point.
    token.ThrowIfCancelled();

    made = &qs::Instantiate(*original, &*parent);
    if (auto* root = made->Get<RootView>()) root->PreInitialize();
    skins->PopulatePlaceholdersWithSkins(*made);
    Initialise(*made, *data);
    auto* view = made->Get<ManagedView>();
    if (!view) throw InvalidOperationException("The template " + original->Name() + " has no view");
    co_return view;
  } catch (...) {
    // A failure after a cancellation is not shown to the player. The half-made object is destroyed
    // in either case, and the rethrow makes the layer's promise fail.
    if (!token.IsCancelled()) OnExceptionLogged(std::current_exception(), data->Definition);
    if (made) qs::Destroy(*made);
    throw;
  }
}

void ViewProvider::Initialise(GameObject& instance, const ViewData& data) {
  BehaviourFactory::Instance().AddBehaviours(instance);
  auto* view = instance.Get<StateMachineView>();
  if (!view) return;
  // Attached before the initialisation, so that exceptions logged during it are reported too.
  view->ExceptionLogged += {this, &ViewProvider::OnExceptionLogged};
  if (auto* root = dynamic_cast<RootView*>(view)) {
    InitialiseRoot(*root, data);
  } else if (auto* legacy = dynamic_cast<LegacyView*>(view)) {
    legacy->InitializeView(OrientationManager().IsPortrait(), data.Payload.get());
  }
}

void ViewProvider::InitialiseRoot(RootView& view, const ViewData& data) {
  const auto parts = std::make_shared<SubViewInitialiser>(_presenters, data.Payload);
  view.InitializeView(OrientationManager().IsPortrait(), parts);
  // The root presenter is set from within InitializeView, when the view passes itself to
  // InitialiseSubView, so it cannot be checked earlier.
  if (!parts->RootPresenter()) {
    throw InvalidOperationException("There is no presenter for " + view.GetComponentType().Name());
  }
  // Holds a handle, because the request can come when the view is already closing or gone; it is
  // then ignored.
  const Action close{this, [this, closing = Handle<ManagedView>(&view)] {
                       if (closing && !closing->IsClosing()) AppViewManager().CloseView(*closing);
                     }};
  parts->RootPresenter()->CloseViewRequested +=
      {this, [close, closing = Handle<ManagedView>(&view), listener = data.Listener] {
         // The layer sets the view's data only after the creation. A presenter that asks to close
         // during InitializeView finds no definition yet, so the close waits until the view has
         // opened.
         if (closing && closing->ViewDef()) return close();
         listener->ViewOpened->Then(close);  // what happens during its creation can already make a view close
       }};
}

void ViewProvider::OnExceptionLogged(std::exception_ptr failure, std::shared_ptr<const ViewDefinition> definition) {
  kit::Log::Warn("Exception Logged from {0}: {1}", definition ? definition->ViewId : std::string(), failure);
  ReportViewFailure(failure, definition.get(), _errorReporter, _restartManager);
}

void ViewProvider::Destroy(ManagedView& view) {
  if (auto* whole = dynamic_cast<StateMachineView*>(&view)) {
    whole->DestroyView();
    // Detached only after DestroyView, so that exceptions logged during the destruction are still
    // reported.
    whole->ExceptionLogged -= {this, &ViewProvider::OnExceptionLogged};
  }
  qs::Destroy(view.Owner());
}

}  // namespace qs::views
