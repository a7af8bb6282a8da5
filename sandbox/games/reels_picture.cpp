/*
 * Keeps the state of the reels and turns it into frame messages. Each reel is an endless strip of
 * symbols with a position that grows until it reaches the reel's end; Spin moves the end out of
 * reach, and Stop writes the result just ahead of the position and puts the end there. NextFrame
 * advances the reels, draws the whole picture as a list of elements, and sends either all of it or
 * only its differences from the last list. Elements are matched by their ids, so an id must be
 * unique within a picture and keep its meaning between frames.
 */
#include "sandbox/games/reels_picture.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "base/format.h"
#include "base/text.h"
#include "sandbox/backend/script_game_art.h"

namespace qs::sandbox {
namespace {

using script_rendering::PageFrame;

constexpr PageFrame::Mask kReelsMask{.RootId = 1, .Bank = 1, .Bits = 1};
constexpr std::uint32_t kMaskHash = 1000;

constexpr float kReelSpeed = 16;  // in symbols a second
constexpr int kSymbolsBetweenStops = 5;
// At 16 symbols a second, a reel would need about twelve days to get this far.
constexpr int kNoEnd = 1 << 24;  // on the strip of a reel that turns
constexpr float kSecondsOfCounting = 1;
constexpr std::uint32_t kWhiteText = 0xFFFFFFFF, kGoldText = 0xFFD54FFF;

// The gaps leave room for the numbers added to an id. Symbols start at a million because their
// place on the strip is added, and it keeps growing: place 37 on the second reel is 2,000,037.
enum ElementId : std::uint32_t {
  kBackgroundElement = 1,
  kTitleElement,
  kWinElement,
  kHomeElement,
  kHomeTextElement,
  kRulesElement,
  kMessageElement,
  kReelElement = 10,       // and the reel's number
  kRulesTextElement = 20,  // and the line's number
  kPayElement = 30,        // and the symbol
  kPayTextElement = 40,    // and three times the line's number, and the column
  kGlowElement = 60,       // and the symbol's place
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
  // Each letter is as wide as it is high, so four letters of size 30 start 60 to the left of the
  // centre.
  const float left = topCentre.X - size * static_cast<float>(letters.size()) / 2;
  return {.ElementId = id, .Hashes = std::move(letters), .X = left, .Y = topCentre.Y, .Size = size, .Color = color};
}

// The symbols that only pass by. Each reel has another order, or all would soon show the same ones side by side.
void GrowStrip(std::size_t reel, std::string& strip, int size) {
  // No step shares a factor with 9, so nine added symbols in a row are all different. The first
  // reel starts with 1, 3, 5, 7, 9, 2 and the second with 3, 7, 2.
  constexpr std::size_t kSteps[] = {2, 4, 5, 7, 8};
  while (std::ssize(strip) < size) strip += static_cast<char>('1' + (strip.size() * kSteps[reel] + reel * 2) % 9);
}

// One name for both kinds, so that std::visit can add an element without asking which it holds.
void AddTo(PageFrame& frame, const PageFrame::Sprite& sprite) { frame.AddSprite(sprite); }
void AddTo(PageFrame& frame, const PageFrame::Text& text) { frame.AddText(text); }

}  // namespace

// The client's bars cover the game's top and bottom, and a long mission's bar lies above the title. In portrait, the
// player's events and charm lie below it, so that messages stand under the reels.
struct ReelsPicture::Layout {
  Rectangle Reels;
  float ReelStep, ReelWidth;
  Vector2 Symbol;
  float TitleY, MessageY;
  Rectangle HomeButton;

  float RowHeight() const { return Reels.Height / kRows; }
};

const ReelsPicture::Layout& ReelsPicture::LayoutOf(bool isPortrait) {
  static constexpr Layout kLandscape{.Reels = {290, 298, 1100, 576},
                                     .ReelStep = 222,
                                     .ReelWidth = 212,
                                     .Symbol = {150, 165},
                                     .TitleY = 175,
                                     .MessageY = 240,
                                     .HomeButton = {20, 116, 150, 80}};
  static constexpr Layout kPortrait{.Reels = {30, 520, 990, 700},
                                    .ReelStep = 200,
                                    .ReelWidth = 190,
                                    .Symbol = {160, 160},
                                    .TitleY = 158,
                                    .MessageY = 1238,
                                    .HomeButton = {30, 58, 170, 90}};
  return isPortrait ? kPortrait : kLandscape;
}

// The layout's symbols look square on a phone, where the client draws a landscape game in 16:9. On a tablet it does so
// in 3:2.
Vector2 ReelsPicture::SymbolSize() const {
  constexpr float kTabletStretch = (16.0f / 9) / (3.0f / 2);
  const Vector2 size = GetLayout().Symbol;
  // The stretch is about 1.19, so a landscape symbol of 150 by 165 becomes 150 by about 139 on a
  // tablet.
  return IsOnTablet && !IsPortrait ? Vector2{size.X, size.Y / kTabletStretch} : size;
}

Rectangle ReelsPicture::HomeButton(bool isPortrait) { return LayoutOf(isPortrait).HomeButton; }

std::string ReelsPicture::AnnounceMask() {
  constexpr std::uint32_t kMaskMaterial = 4100;
  return Format("load,5,0,{0},{1},{2},{3},{4}", kMaskMaterial, kReelsMask.RootId, kReelsMask.Bank, kReelsMask.Bits,
                kMaskHash);
}

std::uint32_t ReelsPicture::FindElement(const std::string& name) {
  return name == "Background" ? kBackgroundElement : name == "Title" ? kTitleElement : name == "Win" ? kWinElement : 0;
}

void ReelsPicture::Spin() {
  _win = 0;
  _winners.clear();
  // The position and the strip stay as they are, so a reel moves on from the symbols it shows.
  for (Reel& each : _reels) each.End = kNoEnd;
}

// Can be called again while the reels are stopping, to bring the ends of the later ones closer.
// The symbols are listed reel by reel, each from the top row down.
void ReelsPicture::Stop(const std::string& symbols, bool isFast) {
  for (std::size_t i = 0; i < _reels.size(); ++i) {
    Reel& reel = _reels[i];
    // At position 10.4, DrawSymbols shows places 9 to 12. The soonest end is 14, which puts the
    // top row at 15 and the next at 14, so the result replaces nothing that the player can see.
    const int soonest = static_cast<int>(reel.Position) + 4;  // not in sight yet
    // A reel that has stopped, or will within this distance, already has its result and keeps it.
    if (reel.End <= soonest) continue;
    // Each reel runs five symbols further than the one to its left, about 0.3 seconds more. From
    // position 10.4 the first three end at 14, 19 and 24.
    reel.End = soonest + (isFast ? 0 : kSymbolsBetweenStops * static_cast<int>(i));
    // The top row lies one place beyond the end, so the strip needs end + 2 symbols before the
    // result is written.
    GrowStrip(i, reel.Strip, reel.End + 2);
    // The strip moves down, so its first symbol is the lowest one.
    for (int row = 0; row < kRows; ++row) reel.Strip[reel.End + 1 - row] = symbols.at(i * kRows + row);
  }
}

bool ReelsPicture::IsSpinning() const {
  // NextFrame caps the position at the end exactly, so this comparison does turn false.
  return std::ranges::any_of(_reels, [](const Reel& each) { return each.Position < static_cast<float>(each.End); });
}

void ReelsPicture::ShowWin(std::int64_t win, const std::string& winners) {
  _win = win;
  _winners = winners;
  _secondsSinceWin = 0;
}

std::string ReelsPicture::NextFrame(float seconds) {
  _secondsSinceWin += seconds;
  for (Reel& each : _reels) {
    each.Position = std::min(each.Position + kReelSpeed * seconds, static_cast<float>(each.End));
  }
  std::vector<Element> elements = Draw();
  PageFrame frame;
  AddSounds(frame);
  // The mask does not move within a layout, so differences need it only once, with the first
  // frame.
  if (SendsWholeFrames || _shown.empty()) frame.MoveMask(kReelsMask.RootId, kMaskHash, GetLayout().Reels);
  if (SendsWholeFrames) {
    for (const Element& each : elements) std::visit([&](const auto& element) { AddTo(frame, element); }, each);
  } else {
    AddChanges(elements, frame);
  }
  // Also kept after a whole frame, so that a later change to differences starts from what the
  // client has.
  _shown = std::move(elements);
  return frame.ToMessage(SendsWholeFrames ? "render" : "diff");
}

std::vector<ReelsPicture::Element> ReelsPicture::Draw() {
  const Layout& layout = GetLayout();
  const Rectangle& reels = layout.Reels;
  const float centre = reels.Center().X;
  std::vector<Element> elements;
  const Vector2 size = SizeOf(IsPortrait);
  // The order of this list is the order of the picture. AddChanges counts on it: elements may come
  // and go, but those that stay must not change places.
  elements.push_back(DrawSprite(kBackgroundElement, kBackground, {0, 0, size.X, size.Y}));
  for (std::uint32_t i = 0; i < _reels.size(); ++i) {
    elements.push_back(
        DrawSprite(kReelElement + i, kReel,
                   {reels.X + layout.ReelStep * static_cast<float>(i), reels.Y, layout.ReelWidth, reels.Height}));
  }
  if (!AreRulesShown) {
    for (std::size_t i = 0; i < _reels.size(); ++i) DrawSymbols(i, elements);
  }
  elements.push_back(DrawWords(kTitleElement, Title, IsPortrait ? 50 : 54, {centre, layout.TitleY}));
  const Vector2 message{centre, layout.MessageY};
  if (_win > 0 && !AreRulesShown) {
    // The number grows for one second and then stays: a win of 400 shows 100 after a quarter of a
    // second.
    const double counted = std::min(_secondsSinceWin / kSecondsOfCounting, 1.0f);
    const auto shown = static_cast<std::int64_t>(counted * static_cast<double>(_win));
    elements.push_back(DrawWords(kWinElement, Format("Win {0:N0}", shown), 50, message, kGoldText));
  } else if (LacksCoins && !AreRulesShown) {
    elements.push_back(DrawWords(kMessageElement, "Not enough coins", 50, message, kGoldText));
  }
  const Rectangle& home = layout.HomeButton;
  elements.push_back(DrawSprite(kHomeElement, kPanel, home));
  elements.push_back(DrawWords(kHomeTextElement, "Home", 30, {home.Center().X, home.Center().Y - 15}));
  if (AreRulesShown) DrawRules(elements);
  return elements;
}

void ReelsPicture::DrawSymbols(std::size_t number, std::vector<Element>& elements) {
  const Layout& layout = GetLayout();
  Reel& reel = _reels[number];
  const float centre = layout.Reels.X + layout.ReelStep * static_cast<float>(number) + layout.ReelWidth / 2;
  // Four symbols are drawn, because a turning reel shows parts of one at both edges; the mask cuts
  // off the rest. At position 10.4, places 9 to 12 have their middles 2.9, 1.9, 0.9 and -0.1 rows
  // below the top of the reels.
  const int lowest = static_cast<int>(reel.Position) - 1;
  GrowStrip(number, reel.Strip, lowest + 4);
  for (int i = lowest; i < lowest + 4; ++i) {
    const int row = reel.End + 1 - i;
    // Winners are known only between ShowWin and the next Spin. The symbol beyond the rows has no
    // place among them, so isCounted must be tested before `place` is used.
    const bool isCounted = !_winners.empty() && row >= 0 && row < kRows;
    const auto place = static_cast<std::uint32_t>(number) * kRows + static_cast<std::uint32_t>(row);
    const bool isWinner = isCounted && _winners.at(place) == '1';
    // When the reel has stopped, its position equals its end, and this becomes row + 0.5: the top
    // row's middle lies half a row down.
    const float middle = layout.Reels.Y + layout.RowHeight() * (1.5f + reel.Position - static_cast<float>(i));
    const auto areaOf = [&](Vector2 size) {
      return Rectangle{centre - size.X / 2, middle - size.Y / 2, size.X, size.Y};
    };
    if (isWinner) {
      // Swings between 0.4 and 1.
      const float pulse = 0.7f + 0.3f * std::sin(6 * _secondsSinceWin);
      elements.push_back(
          DrawSprite(kGlowElement + place, kGlow, areaOf({layout.ReelWidth, layout.RowHeight()}), pulse));
    }
    // A sprite keeps its picture, so each symbol on the strip is one of its own.
    const auto id = kSymbolElement * static_cast<std::uint32_t>(number + 1) + static_cast<std::uint32_t>(i);
    const auto symbol = static_cast<std::uint32_t>(reel.Strip[i] - '0');
    // Other symbols fade only beside a win. After a loss no symbol is a winner, and the whole
    // picture would go dim.
    const bool isFaded = isCounted && _win > 0 && !isWinner;
    auto sprite = DrawSprite(id, kSymbol + symbol, areaOf(SymbolSize()), isFaded ? 0.35f : 1);
    sprite.ClippedBy = kReelsMask;
    elements.push_back(std::move(sprite));
  }
}

void ReelsPicture::DrawRules(std::vector<Element>& elements) const {
  const Rectangle& area = GetLayout().Reels;
  // Turns shares of the reels' area into a point, so the same numbers serve both layouts.
  const auto at = [&](float x, float y) { return area.Min() + area.Size() * Vector2{x, y}; };
  elements.push_back(DrawSprite(kRulesElement, kReel, area));
  std::uint32_t line = kRulesTextElement;
  elements.push_back(DrawWords(line++, "Equal symbols on reels side by side,", 25, at(0.5f, 0.05f)));
  elements.push_back(DrawWords(line++, "from the left, multiply your bet", 25, at(0.5f, 0.12f)));
  constexpr float kColumns[] = {0.5f, 0.69f, 0.88f};
  for (int column = 0; column < 3; ++column) {
    elements.push_back(DrawWords(line++, Format("{0} reels", column + 3), 22, at(kColumns[column], 0.23f), kGoldText));
  }
  const Vector2 size = SymbolSize() * 0.6f;
  for (std::uint32_t symbol = 0; symbol < 9; ++symbol) {
    // Three symbols stand in each line, beside the pays that they share. Symbol 5 is in the last
    // column of the second line, at 0.30 and 0.62.
    const Vector2 middle =
        at(0.08f + 0.11f * static_cast<float>(symbol % 3), 0.4f + 0.22f * static_cast<float>(symbol / 3));
    // The loop counts from 0, but the symbols on the strips go from 1 to 9, and so do their
    // pictures.
    elements.push_back(DrawSprite(kPayElement + symbol, kSymbol + symbol + 1,
                                  {middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y}));
  }
  std::uint32_t number = kPayTextElement;
  for (std::size_t row = 0; row < kPays.size(); ++row) {
    for (std::size_t column = 0; column < kPays[row].size(); ++column) {
      elements.push_back(DrawWords(number++, Format("X{0}", kPays[row][column]), 38,
                                   at(kColumns[column], 0.37f + 0.22f * static_cast<float>(row))));
    }
  }
}

// Elements keep their order, so only new ones need a place in it.
void ReelsPicture::AddChanges(const std::vector<Element>& elements, PageFrame& frame) const {
  const auto idOf = [](const Element& element) {
    return std::visit([](const auto& each) { return each.ElementId; }, element);
  };
  std::vector<std::uint32_t> removed;
  for (const Element& each : _shown) {
    // An element counts as removed when its id is gone, even if another now stands in its place.
    // Symbols that leave the reels go this way.
    if (std::ranges::find(elements, idOf(each), idOf) == elements.end()) removed.push_back(idOf(each));
  }
  if (!removed.empty()) frame.AddRemoval(removed);

  // Stays 0 for the first element, which has none before it.
  std::uint32_t previousId = 0;
  for (const Element& each : elements) {
    constexpr std::uint32_t kChanged = 2, kInserted = 3;
    const auto old = std::ranges::find(_shown, idOf(each), idOf);
    const bool isNew = old == _shown.end();
    if (isNew || *old != each) {
      std::visit(
          [&](auto element) {
            // Set on a copy, so the elements kept in _shown never carry it. Otherwise they would
            // differ from freshly drawn ones, and each would be sent as changed in the next frame.
            element.Extended = {.Status = isNew ? kInserted : kChanged, .PreviousId = previousId};
            AddTo(frame, element);
          },
          each);
    }
    // Moves on past unchanged elements too, since a new one may have to follow one that is not in
    // this message.
    previousId = idOf(each);
  }
}

void ReelsPicture::AddSounds(PageFrame& frame) {
  constexpr std::uint32_t kPlay = 0, kVolume = 100;
  // Every sound played gets a number of its own, so the same sound can be played again.
  const auto play = [&](std::uint32_t sound) { frame.AddSound(++_soundsPlayed, sound, kPlay, kVolume); };
  const bool isSpinning = IsSpinning();
  // Only the change from rest to turning is heard. The exchange stands first, so the new state is
  // stored in every frame.
  if (!std::exchange(_isSpinHeard, isSpinning) && isSpinning) play(kSpinSound);
  // Spin sets the win to 0, and a frame drawn then stores that. An equal win in the next round is
  // therefore a rise again, from 0 to 50 for example, and is heard.
  if (std::exchange(_winHeard, _win) < _win) play(kWinSound);
}

}  // namespace qs::sandbox
