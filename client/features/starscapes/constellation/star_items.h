#pragma once

#include <memory>
#include <vector>

#include "engine/scene/fields.h"
#include "engine/ui/text.h"

namespace qs::starscapes {

class Constellation;
class Star;

enum class StarItemStatus { Locked, Available, Complete };

// How the stars of a constellation look, in their order. A star can be played once the one before it is complete.
std::vector<StarItemStatus> StarStatusesOf(const Constellation& constellation);

// Puts a line at the first star, and turns and stretches it to the second.
void LayOutBetweenStars(RectTransform& line, const RectTransform& from, const RectTransform& to);

// Shows the object that belongs to a status.
class StarLooks : public Component {
 public:
  StarItemStatus Status() const { return _status; }
  void SetStatus(StarItemStatus status);

 private:
  Ref<GameObject> _locked{"_locked"};
  Ref<GameObject> _available{"_available"};
  Ref<GameObject> _complete{"_complete"};
  StarItemStatus _status = StarItemStatus::Locked;
};

class StarItem final : public StarLooks {};

// Joins two stars.
class StarLineItem final : public StarLooks {
 public:
  void Join(const StarItem& from, const StarItem& to);
};

// Marks the star that the player works on.
class StarInProgressItem final : public Component {
 public:
  void Configure(const Star& star);

 private:
  Ref<Text> _planetProgressText{"_planetProgressText"};
};

}  // namespace qs::starscapes
