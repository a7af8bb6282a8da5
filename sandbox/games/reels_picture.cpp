#include "sandbox/games/reels_picture.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "base/format.h"
#include "base/text.h"
#include "sandbox/backend/script_game_art.h"

namespace qs::sandbox {
namespace {

using script_rendering::PageFrame;

constexpr PageFrame::Mask kReelsMask{.RootId = 1, .Bank = 1, .Bits = 1};
constexpr std::uint32_t kMaskHash = 1000;

constexpr Rectangle kReels{450, 296, 780, 570};
constexpr float kReelWidth = 250, kReelStep = 265, kRowHeight = 190, kSymbolSide = 150;
constexpr float kReelSpeed = 16;  // in symbols a second
constexpr std::uint32_t kWhiteText = 0xFFFFFFFF, kGoldText = 0xFFD54FFF;

enum ElementId : std::uint32_t {
  kBackgroundElement = 1,
  kTitleElement,
  kWinElement,
  kGlowElement,
  kHomeElement,
  kHomeTextElement,
  kRulesElement,
  kRulesTextElement,
  kReelElement = 10,     // and the reel's number
  kPayElement = 20,      // and the symbol
  kPayTextElement = 30,  // and the symbol
  kSymbolElement = 1'000'000,
};

PageFrame::Sprite DrawSprite(std::uint32_t id, std::uint32_t picture, const Rectangle& area, float opacity = 1) {
  return {.Hash = picture,
          .ElementId = id,
          .X = area.X,
          .Y = area.Y,
          .Width = area.Width,
          .Height = area.Height,
          .Opacity = opacity,
          .UVs = {{0, 0, 1, 1}}};
}

PageFrame::Text DrawWords(std::uint32_t id, const std::string& words, float size, Vector2 topCentre,
                          std::uint32_t color = kWhiteText) {
  std::vector<std::uint32_t> letters;
  for (const char each : ToUpper(words))
    letters.push_back(each == ' ' ? 0 : kLetter + static_cast<unsigned char>(each));
  const float left = topCentre.X - size * static_cast<float>(letters.size()) / 2;
  return {.ElementId = id, .Hashes = std::move(letters), .X = left, .Y = topCentre.Y, .Size = size, .Color = color};
}

void AddTo(PageFrame& frame, const PageFrame::Sprite& sprite) { frame.AddSprite(sprite); }
void AddTo(PageFrame& frame, const PageFrame::Text& text) { frame.AddText(text); }

}  // namespace

std::string ReelsPicture::AnnounceMask() {
  constexpr std::uint32_t kMaskMaterial = 4100;
  return Format("load,5,0,{0},{1},{2},{3},{4}", kMaskMaterial, kReelsMask.RootId, kReelsMask.Bank, kReelsMask.Bits,
                kMaskHash);
}

std::uint32_t ReelsPicture::FindElement(const std::string& name) {
  return name == "Background" ? kBackgroundElement : name == "Title" ? kTitleElement : name == "Win" ? kWinElement : 0;
}

void ReelsPicture::Spin() {
  for (Reel& each : _reels) each.End = std::numeric_limits<int>::max();
}

void ReelsPicture::Stop(const std::string& symbols, bool isFast) {
  for (std::size_t i = 0; i < _reels.size(); ++i) {
    Reel& reel = _reels[i];
    const int soonest = static_cast<int>(reel.Position) + 3;  // not in sight yet
    if (reel.End <= soonest) continue;
    reel.End = reel.Chosen = soonest + (isFast ? 0 : 5 * static_cast<int>(i));
    reel.Symbol = symbols.at(i);
  }
}

bool ReelsPicture::IsSpinning() const {
  return std::ranges::any_of(_reels, [](const Reel& each) { return each.Position < static_cast<float>(each.End); });
}

std::string ReelsPicture::NextFrame(float seconds) {
  _secondsShown += seconds;
  for (Reel& each : _reels) {
    each.Position = std::min(each.Position + kReelSpeed * seconds, static_cast<float>(each.End));
  }
  std::vector<Element> elements = Draw();
  PageFrame frame;
  AddSounds(frame);
  if (SendsWholeFrames || _shown.empty()) frame.MoveMask(kReelsMask.RootId, kMaskHash, kReels);
  if (SendsWholeFrames) {
    for (const Element& each : elements) std::visit([&](const auto& element) { AddTo(frame, element); }, each);
  } else {
    AddChanges(elements, frame);
  }
  _shown = std::move(elements);
  return frame.ToMessage(SendsWholeFrames ? "render" : "diff");
}

std::vector<ReelsPicture::Element> ReelsPicture::Draw() const {
  const float centre = kReels.X + kReels.Width / 2;
  std::vector<Element> elements;
  elements.push_back(DrawSprite(kBackgroundElement, kBackground, {0, 0, 1680, 1050}));
  for (std::uint32_t i = 0; i < _reels.size(); ++i) {
    elements.push_back(DrawSprite(kReelElement + i, kReel,
                                  {kReels.X + kReelStep * static_cast<float>(i), kReels.Y, kReelWidth, kReels.Height}));
  }
  if (Win > 0 && !AreRulesShown) {
    const float pulse = 0.75f + 0.25f * std::sin(8 * _secondsShown);
    elements.push_back(
        DrawSprite(kGlowElement, kGlow, {kReels.X, kReels.Y + kRowHeight, kReels.Width, kRowHeight}, pulse));
    elements.push_back(DrawWords(kWinElement, Format("Win {0:N0}", Win), 44, {centre, 236}, kGoldText));
  }
  for (std::size_t i = 0; i < _reels.size(); ++i) DrawSymbols(i, elements);
  elements.push_back(DrawWords(kTitleElement, Title, 56, {centre, 164}));
  elements.push_back(DrawSprite(kHomeElement, kPanel, kHomeButton));
  elements.push_back(
      DrawWords(kHomeTextElement, "Home", 28, {kHomeButton.X + kHomeButton.Width / 2, kHomeButton.Y + 22}));
  if (AreRulesShown) DrawRules(elements);
  return elements;
}

void ReelsPicture::DrawSymbols(std::size_t number, std::vector<Element>& elements) const {
  const Reel& reel = _reels[number];
  const float left = kReels.X + kReelStep * static_cast<float>(number) + (kReelWidth - kSymbolSide) / 2;
  const int lowest = static_cast<int>(std::floor(reel.Position)) - 1;
  for (int i = lowest; i < lowest + 4; ++i) {
    // The first symbols have a number below 0.
    const int place = (i + 9) * 5 + static_cast<int>(number) * 4;
    const int symbol = i == reel.Chosen ? reel.Symbol - '0' : place % 9 + 1;
    const float middle = kReels.Y + kRowHeight * (1.5f + reel.Position - static_cast<float>(i));
    // A sprite keeps its picture, so each symbol on the strip is one of its own.
    const auto id = kSymbolElement * static_cast<std::uint32_t>(number + 1) + static_cast<std::uint32_t>(i + 9);
    auto sprite = DrawSprite(id, kSymbol + static_cast<std::uint32_t>(symbol),
                             {left, middle - kSymbolSide / 2, kSymbolSide, kSymbolSide});
    sprite.ClippedBy = kReelsMask;
    elements.push_back(std::move(sprite));
  }
}

// How much three equal symbols pay.
void ReelsPicture::DrawRules(std::vector<Element>& elements) const {
  const float centre = kReels.X + kReels.Width / 2;
  elements.push_back(DrawSprite(kRulesElement, kReel, kReels));
  elements.push_back(DrawWords(kRulesTextElement, "Three of a kind pay", 32, {centre, kReels.Y + 24}, kGoldText));
  for (std::uint32_t symbol = 1; symbol <= 9; ++symbol) {
    const float x = kReels.X + 60 + 240 * static_cast<float>((symbol - 1) % 3);
    const float y = kReels.Y + 90 + 155 * static_cast<float>((symbol - 1) / 3);
    elements.push_back(DrawSprite(kPayElement + symbol, kSymbol + symbol, {x, y, 110, 110}));
    elements.push_back(DrawWords(kPayTextElement + symbol, Format("X{0}", symbol), 40, {x + 155, y + 36}));
  }
}

// Elements keep their order, so only new ones need a place in it.
void ReelsPicture::AddChanges(const std::vector<Element>& elements, PageFrame& frame) const {
  const auto idOf = [](const Element& element) {
    return std::visit([](const auto& each) { return each.ElementId; }, element);
  };
  std::vector<std::uint32_t> removed;
  for (const Element& each : _shown) {
    if (std::ranges::find(elements, idOf(each), idOf) == elements.end()) removed.push_back(idOf(each));
  }
  if (!removed.empty()) frame.AddRemoval(removed);

  std::uint32_t previousId = 0;
  for (const Element& each : elements) {
    constexpr std::uint32_t kChanged = 2, kInserted = 3;
    const auto old = std::ranges::find(_shown, idOf(each), idOf);
    const bool isNew = old == _shown.end();
    if (isNew || *old != each) {
      std::visit(
          [&](auto element) {
            element.Extended = {.Status = isNew ? kInserted : kChanged, .PreviousId = previousId};
            AddTo(frame, element);
          },
          each);
    }
    previousId = idOf(each);
  }
}

void ReelsPicture::AddSounds(PageFrame& frame) {
  constexpr std::uint32_t kPlay = 0, kVolume = 100;
  const auto play = [&](std::uint32_t sound) { frame.AddSound(++_soundsPlayed, sound, kPlay, kVolume); };
  const bool isSpinning = IsSpinning();
  if (!std::exchange(_isSpinHeard, isSpinning) && isSpinning) play(kSpinSound);
  if (std::exchange(_winHeard, Win) < Win) play(kWinSound);
}

}  // namespace qs::sandbox
