#pragma once

#include <memory>

#include "sandbox/backend/backend.h"

namespace qs::sandbox {

// The backend of one feature. Its constructor adds its routes, and its members are its state:
//
//   class Gifts final : public Feature {
//    public:
//     explicit Gifts(Backend& backend) : Feature(backend) {
//       backend.Route("POST /gifts/collect", [this](const Request&) {
//         if (!std::exchange(_isCollected, true)) _player.Add("coins", 1000);
//         return Success(JsonObject{{"user", _player.ToJson()}});
//       });
//     }
//
//    private:
//     bool _isCollected = false;
//   };
//   const FeatureOf<Gifts> kGifts;
//
// All features are constructed again for a new player. They run under the backend's lock and need none of their own.
// A feature needs a header only if other features or journeys call it.
class Feature {
 public:
  Feature(const Feature&) = delete;
  virtual ~Feature() = default;

  // Called every frame with the time since the last call.
  virtual void Step(float seconds) {}

 protected:
  explicit Feature(Backend& backend) : _backend(backend), _player(backend.GetPlayer()) {}

  Backend& _backend;
  Player& _player;
};

// A constant of this type adds the feature to every backend.
template <class T>
struct FeatureOf {
  FeatureOf() {
    Backend::Register(typeid(T),
                      [](Backend& backend) -> std::unique_ptr<Feature> { return std::make_unique<T>(backend); });
  }
};

}  // namespace qs::sandbox
