#pragma once

#include <memory>
#include <string>

#include "base/event.h"
#include "base/task.h"
#include "engine/scene/fields.h"

namespace qs::charms {

class CharmCharacter;
class CharmCharacterAsset;

// The place of a charm's character. A spinner turns there until the character is loaded, or for good if that fails.
class TemplateCharmDownloadableElement final : public Component {
 public:
  Ref<GameObject> Spinner{"_spinner"};
  Ref<GameObject> CharacterParent{"_downloadableElementParent"};
  Setting<bool> IsHub{"IsHub"};

  Event<CharmCharacter&> OnCharacterSpawned;  // the character has the asset id of its charm

  // Both remove the present character. One that still loads has no effect here any more.
  void Initialize(const std::shared_ptr<CharmCharacterAsset>& asset);
  void Initialize(Task<std::shared_ptr<CharmCharacterAsset>> loading);
  void DestroyCurrentCharmInstance();

  // For the next character.
  void SetCharacterSortingLayer(std::string layer) { _layer = std::move(layer); }

  CharmCharacter* Character() const { return _character.Get(); }  // null if none is shown

 private:
  Task<> ShowLater(Task<std::shared_ptr<CharmCharacterAsset>> loading, int attempt);
  void Show(const std::shared_ptr<CharmCharacterAsset>& asset);

  std::string _layer = "Default";
  Handle<CharmCharacter> _character;
  int _attempts = 0;
};

}  // namespace qs::charms
