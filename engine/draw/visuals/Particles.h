#pragma once

#include <string>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/core/LinkTo.h"
#include "engine/draw/visuals/Visual.h"

namespace engine {

class Texture;

/// Sends out small pictures that fly by themselves in the world. Ranges are "least most".
///
///     <Particles burst="14" speed="2 3" spread="50" gravity="6" colors="#FFD34E, #FF8E75"/>     confetti, once
///     <Particles rate="3" loop="true" life="2 3" speed="0.5" size="0.3" growth="3"/>            a chimney's smoke
class Particles : public Visual {
public:
    /// Each particle takes one of the pictures and one of the colours at random. Without pictures, particles are soft
    /// spots.
    std::vector<LinkTo<Texture>> Pictures;
    std::vector<Color> Colors;
    /// Whether particles add light instead of covering what is behind them.
    bool Additive = false;

    bool PlaysWhenEnabled = true;
    /// How many particles are born at once at the start.
    int Burst = 0;
    /// How many particles are born each second: for `Duration` seconds, or in a loop until `Stop`.
    float Rate = 0;
    float Duration = 1;
    bool Loop = false;
    /// How fast everything runs: 2 is twice as fast.
    float Pace = 1;

    /// The size of the box around the node in which particles are born. The node's place and scale count for this and
    /// all below.
    Vec3 Area{0};
    Vec3 Direction = Axis::Up;
    /// How many degrees particles may stray from the direction.
    float Spread = 25;
    Vec2 Speed{1};
    /// How strongly particles are pulled down; below 0, up.
    float Gravity = 0;
    /// How soon particles lose their speed: the higher, the sooner.
    float Drag = 0;
    Vec2 Life{1};
    /// The height of a particle at its birth, and by what factor it has grown at its end.
    Vec2 Size{0.25f};
    float Growth = 1;
    /// How fast particles spin, in degrees a second. Those that do are born at any angle.
    Vec2 Spin{0};
    /// The shares of a particle's life in which it appears and vanishes.
    float FadeIn = 0.1f;
    float FadeOut = 0.4f;

    /// Starts anew, while particles in the air fly on. Does nothing on an inactive node.
    void Play();
    /// Sends out no more particles, while those in the air fly on.
    void Stop() { _isEmitting = false; }
    /// Stops, and takes away the particles in the air.
    void Clear();
    /// Whether particles are being sent out, or some are still in the air.
    bool IsPlaying() const { return _isEmitting || !_particles.empty(); }
    size_t Count() const { return _particles.size(); }

    /// These three do the same for all `Particles` on and below a node.
    static void PlayAll(const Node& node);
    static void StopAll(const Node& node);
    static bool IsAnyPlaying(const Node& node);

    Bounds WorldBounds() const override;
    void Submit(DrawList& list) const override;

private:
    struct Particle {
        Vec3 Position, Velocity;
        float Age, Life, Size, Angle, Spin;
        Color Paint;
        int Picture;
    };

    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Update(float deltaTime) override;

    void Move(float seconds);
    void Emit(float seconds);
    Particle Born() const;
    float ScaleInWorld() const;

    std::vector<Asset<Texture>> _textures;
    std::vector<Particle> _particles;
    bool _isEmitting = false;
    float _playedSeconds = 0;
    float _due = 0;

    BOOST_DESCRIBE_CLASS(Particles, (Visual),
                         (Pictures, Colors, Additive, PlaysWhenEnabled, Burst, Rate, Duration, Loop, Pace, Area,
                          Direction, Spread, Speed, Gravity, Drag, Life, Size, Growth, Spin, FadeIn, FadeOut, Play,
                          Stop, Clear),
                         (), ())
};

/// Plays all particles of a template once, at a place in the world, and returns their node; null where the template is
/// missing. The nodes come from a pool and go back to it when the last particle is gone.
Node* PlayBurst(std::string_view templatePath, Vec3 position);

}  // namespace engine
