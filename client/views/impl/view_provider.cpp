/*
 * Turns view data into a live view. Instantiate picks an asset path by orientation and skin, loads
 * the template at once or over several frames, and ends in Create, which instantiates it, fills in
 * the skins and initialises the view with its presenters. A failure in Create is reported, undone
 * and thrown on to the caller. Destroy is the counterpart for a view that was handed out.
 */
#include "client/views/impl/view_provider.h"

#include <optional>

#include "base/log/kit_log.h"
#include "base/promise_bridge.h"
#include "base/text.h"
#include "client/assets/asset_bundles_service.h"
#include "client/assets/feature_skins_model.h"
#include "client/views/impl/feature_skin_placeholder_helper.h"
#include "client/views/impl/sub_view_initialiser.h"
#include "client/views/impl/view_failures.h"
#include "client/views/interaction_manager.h"
#include "client/views/legacy_view.h"
#include "client/views/missing_view_template_exception.h"
#include "client/views/orientation_manager.h"
#include "client/views/quellstar_view_manager.h"

namespace qs::views {
namespace {

// Ties the begin and the end of blocking to a scope, so that an exception ends it too. A copy
// would end it twice, hence none is allowed.
class InputBlock {
 public:
  explicit InputBlock(IInteractionManager& interactions) : _interactions(interactions) {
    _interactions.BeginInputBlocking();
  }
  InputBlock(const InputBlock&) = delete;
  ~InputBlock() { _interactions.EndInputBlocking(); }

 private:
  IInteractionManager& _interactions;
};

}  // namespace

IQuellstarOrientationManager& ViewProvider::OrientationManager() const {
  return _container.Get<IQuellstarOrientationManager>();
}
IQuellstarViewManager& ViewProvider::AppViewManager() const { return _container.Get<IQuellstarViewManager>(); }

std::shared_ptr<IPromise<Handle<ManagedView>>> ViewProvider::Instantiate(std::shared_ptr<ViewData> data,
                                                                         GameObject& parent) {
  return ToPromise(Load(std::move(data), &parent));
}

ViewProvider::Template ViewProvider::Choose(const ViewDefinition& definition) const {
  const std::string& path =
      OrientationManager().IsPortrait() ? definition.PortraitAssetPath : definition.LandscapeAssetPath;
  if (!definition.SupportsReSkin()) return {path, path};
  const std::string skinned = _featureSkins.GetAssetPathForSkin(definition, path);
  // A skin path that is blank, such as two spaces, counts as no skin. The default path travels
  // along for the case that the skin fails to load.
  return {Trim(skinned).empty() ? path : skinned, path};
}

ViewProvider::NewView ViewProvider::Load(std::shared_ptr<ViewData> data, Handle<GameObject> parent) {
  Template chosen = Choose(*data->Definition);
  if (data->Definition->LoadAsync) co_return co_await LoadOverFrames(std::move(chosen), std::move(data), parent);
  co_return co_await Create(_assetBundles.LoadAsset<GameObject>(chosen.Path), std::move(data), parent);
}

// Touches count again once the view has begun to be made, with or without its skin.
ViewProvider::NewView ViewProvider::LoadOverFrames(Template chosen, std::shared_ptr<ViewData> data,
                                                   Handle<GameObject> parent) {
  // A catch handler cannot contain co_await. The handler therefore only stores the second attempt,
  // which is awaited below, after the input block has gone out of scope.
  std::optional<NewView> creating;
  {
    auto loading = _assetBundles.LoadAssetAsync<GameObject>(chosen.Path);
    const InputBlock block(_interactionManager);
    try {
      // The data is copied rather than moved, because the handler below needs it again.
      creating = Create(co_await std::move(loading), data, parent);
    } catch (...) {
      // Without a skin there is nothing else to fall back on. What goes wrong inside Create
      // surfaces at the last await instead, so it does not cost the feature its skin.
      if (!chosen.IsFromSkin()) throw;
      const std::string& feature = data->Definition->FeatureName;
      ReportSkinFailure(std::current_exception(), feature, _errorReporter);
      // The feature's skin is dropped before the default template is requested.
      _featureSkins.ClearCorruptSkin(feature);
      creating = LoadWithoutSkin(chosen.DefaultPath, data, parent);
    }
  }
  co_return co_await std::move(*creating);
}

ViewProvider::NewView ViewProvider::LoadWithoutSkin(std::string path, std::shared_ptr<ViewData> data,
                                                    Handle<GameObject> parent) {
  auto original = co_await _assetBundles.LoadAssetAsync<GameObject>(std::move(path));
  co_return co_await Create(std::move(original), std::move(data), parent);
}

ViewProvider::NewView ViewProvider::Create(std::shared_ptr<GameObject> original, std::shared_ptr<ViewData> data,
                                           Handle<GameObject> parent) {
  Handle<GameObject> made;
  try {
    if (!original) throw MissingViewTemplateException(data->Definition->ViewId);
    const auto skins = Make<FeatureSkinPlaceholderHelper>(_featureSkins, _assetBundles, _errorReporter);
    co_await skins->LoadPlaceholderTemplates(original);
    // Its layer was cleared meanwhile: a presenter would act for the run before a soft restart.
    if (data->Listener->ViewClosed->State() != PromiseState::Pending) co_return nullptr;

    // No await follows, so the check above still holds when the view is returned.
    made = &qs::Instantiate(*original, &*parent);
    if (auto* root = made->Get<RootView>()) root->PreInitialize();
    // Skins go in before Initialise, because RootView::InitializeView collects the state
    // components of the children at that moment and would miss those that came later.
    skins->PopulatePlaceholdersWithSkins(*made);
    Initialise(*made, *data);
    auto* view = made->Get<ManagedView>();
    // Thrown inside the try, so the instance is reported and destroyed like any other failed one.
    if (!view) throw InvalidOperationException("The template " + original->Name() + " has no view");
    co_return view;
  } catch (...) {
    OnExceptionLogged(std::current_exception(), data->Definition);
    // Still empty when the failure came before the instance, for example with a missing template.
    if (made) qs::Destroy(*made);
    throw;
  }
}

void ViewProvider::Initialise(GameObject& instance, const ViewData& data) {
  // Behaviours come before the lookup, so that a view among them is found.
  BehaviourFactory::Instance().AddBehaviours(instance);
  auto* view = instance.Get<StateMachineView>();
  if (!view) return;
  // Subscribed before initialising, so that what a component throws during its own initialisation
  // is reported as well.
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
  // The root presenter is found while the view initialises its parts, so this can only be checked
  // afterwards.
  if (!parts->RootPresenter()) {
    throw InvalidOperationException("There is no presenter for " + view.GetComponentType().Name());
  }
  // The handle turns false once the view is destroyed, which makes a late request do nothing.
  parts->RootPresenter()->CloseViewRequested += {this, [this, closing = Handle<ManagedView>(&view)] {
                                                   if (closing) AppViewManager().CloseView(*closing);
                                                 }};
}

// Serves both Create and the event of a living view. The definition may be null; the log then
// shows an empty id.
void ViewProvider::OnExceptionLogged(std::exception_ptr failure, std::shared_ptr<IViewDefinition> definition) {
  kit::Log::Warn("Exception Logged from {0}: {1}", definition ? definition->ViewId : std::string(), failure);
  ReportViewFailure(failure, definition.get(), _errorReporter, _restartManager);
}

void ViewProvider::Destroy(ManagedView& view) {
  if (auto* whole = dynamic_cast<StateMachineView*>(&view)) {
    // The view is taken down while still subscribed, so that exceptions from its components' last
    // calls are reported too.
    whole->DestroyView();
    whole->ExceptionLogged -= {this, &ViewProvider::OnExceptionLogged};
  }
  qs::Destroy(view.Owner());
}

}  // namespace qs::views
