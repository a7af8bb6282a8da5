/*
 * Looks up the season's letter pictures by position, either for a whole row of images or for a
 * single index. Both public functions fetch the configuration anew on each call, so they hold no
 * state and follow the bundle that the manager has at that time. A missing configuration is logged
 * once per call and leaves the images as they were.
 */
#include "client/features/collectables/cards/jackpot_letters_view_helper.h"

#include "base/log/log.h"

namespace qs::collectables {
namespace {

std::shared_ptr<CollectablesJackpotViewConfiguration> FindLetters(ICollectablesSeasonalAssetsDownloadManager& assets) {
  auto letters = assets.GetAssetObject<CollectablesJackpotViewConfiguration>("CollectablesJackpotViewConfiguration");
  if (!letters) Log::Warn(nullptr, "Unable to locate seasonal jackpot letter config.");
  return letters;
}

// Gives null both for an index outside the list, such as -1 or 5 with five letters, and for an
// entry without a sprite.
std::shared_ptr<Sprite> LetterAt(const CollectablesJackpotViewConfiguration& configuration, int index) {
  const auto& letters = configuration.JackpotLetters;
  return index >= 0 && index < static_cast<int>(letters.size()) ? letters[index].Get() : nullptr;
}

}  // namespace

void JackpotLettersViewHelper::SetupJackpotLetters(ICollectablesSeasonalAssetsDownloadManager& assets,
                                                   const RefList<Image>& images) {
  const auto letters = FindLetters(assets);
  if (!letters) return;
  int index = 0;
  for (const auto& image : images) {
    const auto letter = LetterAt(*letters, index++);
    // The first missing letter ends the whole loop. With seven images and five letters, images 0
    // to 4 are set, and 5 and 6 keep their former state.
    if (!letter) return Log::Warn(nullptr, "Unable to locate seasonal jackpot letter inside seasonal asset bundle.");
    image->SetEnabled(true);
    image->SetSprite(letter);
  }
}

std::shared_ptr<Sprite> JackpotLettersViewHelper::GetJackpotLetterSpriteByIndex(
    ICollectablesSeasonalAssetsDownloadManager& assets, int index) {
  const auto letters = FindLetters(assets);
  // A null result has two causes, but only the missing configuration is logged; an unknown index
  // stays silent.
  return letters ? LetterAt(*letters, index) : nullptr;
}

}  // namespace qs::collectables
