#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "client/features/script_rendering/frames/transformable.h"
#include "engine/graphics/mesh_renderer.h"
#include "engine/scene/handle.h"

namespace qs::script_rendering {

struct TransformCommand;

// The engine object of a sprite or a text. It rests in a pool while it is not used.
class BasePoolable : public Object, public ITranformable {
 public:
  static constexpr int kRenderingLayer = 16;  // of all objects of the layer

  std::uint32_t Id = 0;             // the element that it shows
  Handle<GameObject> PoolRootNode;  // its parent in the pool

  GameObject* EngineRef() const override { return _engineRef.Get(); }
  void SetZDepth(float depth) override;

  // Hides the object at the start of a full frame. Returns true if it has been hidden for so long that it may be
  // released.
  bool SetInactive();
  void SetActive();
  // Releases what it draws and hides it, before it goes back to the pool.
  virtual void Sleep();
  // Destroys its engine objects.
  virtual void Dispose();

 protected:
  explicit BasePoolable(int sleepAfterFrames);

  void SetRoot(GameObject& root);
  // Whether the list of transforms differs from the one that the engine objects were made for.
  bool NeedToRelayout(const TransformCommand* transforms);
  // Makes an engine object for each transform, each inside the one before.
  void HandleComplexTransform(const TransformCommand* transforms);
  virtual void ReleaseInternals();

  Handle<GameObject> _engineRef;
  Handle<MeshRenderer> _meshRenderer;
  std::shared_ptr<Mesh> _mesh;
  std::vector<Handle<GameObject>> _transformList;  // the outermost first
  Handle<GameObject> _rootObject;
  Vector3 _localPosition;
  bool _released = true;  // it holds nothing to draw
  bool _updatedThisFrame = false;
  int _inactiveCount = 0;

 private:
  const int _sleepAfterFrames;
  int _layers = 0;
  float _transformSignature = 0;
};

}  // namespace qs::script_rendering
