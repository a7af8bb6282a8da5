/*
 * Puts a charm's character in its place, either at once from an asset or after a load, with a
 * spinner in the meantime. Each Initialize takes a new attempt number. A load that ends compares
 * its own number with the current one, so an outdated load shows nothing.
 */
#include "client/features/charms/parts/template_charm_downloadable_element.h"

#include <utility>

#include "base/log/log.h"
#include "client/features/charms/assets/charm_character_asset.h"

namespace qs::charms {

void TemplateCharmDownloadableElement::Initialize(const std::shared_ptr<CharmCharacterAsset>& asset) {
  ++_attempts;
  DestroyCurrentCharmInstance();
  Show(asset);
}

void TemplateCharmDownloadableElement::Initialize(Task<std::shared_ptr<CharmCharacterAsset>> loading) {
  DestroyCurrentCharmInstance();
  Spinner->SetActive(true);
  Spawn(ShowLater(std::move(loading), ++_attempts));
}

void TemplateCharmDownloadableElement::DestroyCurrentCharmInstance() {
  if (_character) Destroy(_character->Owner());
  _character = nullptr;
}

Task<> TemplateCharmDownloadableElement::ShowLater(Task<std::shared_ptr<CharmCharacterAsset>> loading, int attempt) {
  // Taken before the wait, since this element may be gone afterwards.
  const CancellationToken destroyed = DestroyToken();
  // The token is asked first: once the element is destroyed, _attempts must not be read.
  const auto isWanted = [&] { return !destroyed.IsCancelled() && attempt == _attempts; };
  try {
    const auto asset = co_await loading;
    if (isWanted()) Show(asset);
  } catch (const std::exception& failure) {
    if (isWanted()) Log::Warn(this, "Exception : {0}", failure.what());
  }
}

void TemplateCharmDownloadableElement::Show(const std::shared_ptr<CharmCharacterAsset>& asset) {
  if (!asset) return;
  Spinner->SetActive(false);
  _character = &asset->Character.Create(&*CharacterParent);
  _character->SetSortingLayerForRenderers(_layer);
  _character->SetCharmId(asset->Name);
  _character->SetCharmInHub(IsHub);
  // Comes last, so that listeners get a character with its layer, id and hub flag set.
  OnCharacterSpawned(*_character);
}

}  // namespace qs::charms
