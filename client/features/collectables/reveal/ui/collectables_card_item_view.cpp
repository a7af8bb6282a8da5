/*
 * Runs a single card from tap to face up. The tap locks the button, starts the minimum wait and
 * tells the listeners; Reveal is called later with the card's content, sits out the rest of the
 * wait, fills the front and flips it.
 */
#include "client/features/collectables/reveal/ui/collectables_card_item_view.h"

#include "base/format.h"
#include "client/features/collectables/cards/jackpot_letters_view_helper.h"
#include "client/features/collectables/revealed_card.h"
#include "engine/motion/animator_script.h"
#include "engine/waits.h"

namespace qs::collectables {
namespace {

constexpr AnimatorHash kFlip = "Flip";
constexpr AnimatorHash kFlipped = "onFinished";
constexpr AnimatorHash kAlbumSetType = "albumSetType";
constexpr int kJackpotAnimation = 4;  // in place of a set's type

// The comma operator makes a constant out of the call, so the finished event that Reveal waits for
// is scripted as the answer to the flip trigger during static initialisation.
const bool kCardsFlipWithoutArt = (AnimatorScript::Add(AnimatorStimulus::Trigger(kFlip), kFlipped), true);

}  // namespace

void CollectablesCardItemView::OnCreated() { CardButton->Clicked += {this, &CollectablesCardItemView::OnTapped}; }

void CollectablesCardItemView::OnTapped() {
  // The wait also marks the card as tapped. It is not reset here, so a second tap does nothing.
  if (_minimumWait) return;
  CardButton->Interactable = false;
  CardAnimator->SetBool("isWaiting", true);
  // Set before OnClicked is raised, so a listener that reveals the card at once still finds the
  // wait. With 0.8 seconds and content that comes after 0.3, the card turns 0.5 later.
  _minimumWait = Delay(TimeSpan::FromSeconds(*MinimumTimeToWait), DestroyToken());
  OnClicked(*this);
}

// Holds a share of the card, which keeps it alive while the coroutine is suspended. A card that
// was not tapped turns without a wait.
Task<> CollectablesCardItemView::Reveal(std::shared_ptr<const ItemStateUpdateWithAsset> card) {
  if (_minimumWait) co_await *_minimumWait;
  const bool isLetter = card->CollectablesCardType == CollectablesCardType::Jackpot;
  NormalFront->SetActive(!isLetter);
  JackpotFront->SetActive(isLetter);
  isLetter ? ShowLetter(card->JackpotCardIndex) : ShowCard(*card);
  CardAnimator->SetTrigger(kFlip);
  co_await CardAnimator->WaitForEventAsync(kFlipped);
  _isRevealed = true;
}

void CollectablesCardItemView::ShowCard(const ItemStateUpdateWithAsset& card) {
  if (card.Template) Instantiate(*card.Template, AssetContainer.Get());
  Amount->SetText(Format("{0}", card.AddedPoints));
  Background->SetSprite(SetTypeSprites->GetRevealCardSpriteByAlbumSetType(card.AlbumSetType));
  ShineImage->SetColor(SetTypeSprites->GetRevealCardShineColorByAlbumSetType(card.AlbumSetType));
  PrestigeBadge->SetActive(card.AlbumSetType == CollectablesAlbumSetType::Prestige);
  CardAnimator->SetInteger(kAlbumSetType, static_cast<int>(card.AlbumSetType));
}

void CollectablesCardItemView::ShowLetter(int index) {
  JackpotImage->SetSprite(JackpotLettersViewHelper::GetJackpotLetterSpriteByIndex(_assets, index));
  // An index beyond the list lights no letter, but the image is still set.
  if (index < static_cast<int>(JackpotLetters.size())) JackpotLetters[index]->SetActive(true);
  PrestigeBadge->SetActive(false);
  CardAnimator->SetInteger(kAlbumSetType, kJackpotAnimation);
}

}  // namespace qs::collectables
