/*
 * Loads the orientation prompt when it is first shown, then only switches it on and off.
 */
#include "client/gui/views/impl/orientation_prompt_manager.h"

#include "client/core/assets/asset_bundles_service.h"
#include "client/gui/views/missing_view_template_exception.h"

namespace qs::views {

void OrientationPromptManager::ShowOrientationPrompt() {
  // LoadPrompt either sets the handle or throws, so the next line can dereference it.
  if (!_orientationPromptView) LoadPrompt();
  _orientationPromptView->SetActive(true);
}

void OrientationPromptManager::HideOrientationPrompt() {
  // Hiding is allowed before the prompt was ever shown, and does nothing then.
  if (_orientationPromptView) _orientationPromptView->SetActive(false);
}

void OrientationPromptManager::LoadPrompt() {
  const auto original = _assetBundlesService.LoadAsset<GameObject>(ChangeOrientationPromptPath);
  if (!original) throw MissingViewTemplateException(ChangeOrientationPromptPath);
  _orientationPromptView = &Instantiate(*original, &*_orientationLayer);
  _orientationPromptView->SetActive(false);
}

}  // namespace qs::views
