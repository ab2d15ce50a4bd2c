#include "engine/draw/visuals/Particles.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Roster.h"
#include "engine/scene/Template.h"

namespace engine {
namespace {

constexpr size_t MostParticles = 1000;
/// How many bursts of one template there are at most. One more takes the place of the one that has played longest.
constexpr size_t MostBursts = 24;
constexpr float ParticleLead = 0.3f;

float Within(Vec2 range) {
    return Random::Shared().Range(range[0], range[1]);
}

int AnyIndex(size_t count) {
    return Random::Shared().Range(0, static_cast<int>(count));
}

/// A random direction, spread evenly within a cone around the given one.
Vec3 Strayed(Vec3 direction, float degrees) {
    const float ahead = Within({std::cos(glm::radians(std::min(degrees, 180.0f))), 1});
    const float aside = std::sqrt(std::max(1 - ahead * ahead, 0.0f)), around = glm::radians(Within({0, 360}));
    return LookRotation(direction) * Vec3(aside * std::cos(around), aside * std::sin(around), ahead);
}

/// Stands on the root of what `PlayBurst` has made. While its node is inactive, it waits in the pool.
class PooledBurst : public Component {
public:
    explicit PooledBurst(const Asset<Template>& origin) : Origin(origin) {}

    const Asset<Template> Origin;

private:
    void Created() override { Roster<PooledBurst>::Join(this); }
    void Destroyed() override { Roster<PooledBurst>::Leave(this); }

    void LateUpdate(float /*deltaTime*/) override {
        if (!Particles::IsAnyPlaying(*GetNode()))
            GetNode()->SetActive(false);
    }
};

PooledBurst* TakeFromPool(const Asset<Template>& origin) {
    std::vector<PooledBurst*> pool = Roster<PooledBurst>::All();
    std::erase_if(pool, [&](const PooledBurst* burst) { return !burst->IsAlive() || burst->Origin != origin; });
    const auto idle =
        std::ranges::find(pool, false, [](const PooledBurst* burst) { return burst->GetNode()->IsActive(); });
    if (idle == pool.end() && pool.size() < MostBursts)
        return origin->Instantiate()->Add<PooledBurst>(origin);

    // The burst moves to the end of the list, which is in the order of playing.
    PooledBurst* taken = idle != pool.end() ? *idle : pool.front();
    Roster<PooledBurst>::Leave(taken);
    Roster<PooledBurst>::Join(taken);
    return taken;
}

}  // namespace

COMPONENT(Particles)

void Particles::Play() {
    _isEmitting = IsRunning();
    _playedSeconds = 0;
    // The particles are born in the next update, so that the node can still be put in its place.
    _due = static_cast<float>(Burst);
}

void Particles::Clear() {
    Stop();
    _particles.clear();
}

void Particles::PlayAll(const Node& node) {
    std::ranges::for_each(node.GetAllBelow<Particles>(), &Particles::Play);
}

void Particles::StopAll(const Node& node) {
    std::ranges::for_each(node.GetAllBelow<Particles>(), &Particles::Stop);
}

bool Particles::IsAnyPlaying(const Node& node) {
    return std::ranges::any_of(node.GetAllBelow<Particles>(), &Particles::IsPlaying);
}

Bounds Particles::WorldBounds() const {
    Bounds bounds = InWorld({-Area / 2.0f, Area / 2.0f});
    for (const Particle& particle : _particles) {
        const float reach = particle.Size * std::max(Growth, 1.0f);
        bounds = {glm::min(bounds.Min, particle.Position - reach), glm::max(bounds.Max, particle.Position + reach)};
    }
    return bounds;
}

void Particles::Submit(DrawList& list) const {
    const Finish finish = CurrentFinish();
    for (const Particle& particle : _particles) {
        const float share = particle.Age / particle.Life;
        const float opacity =
            std::min({1.0f, FadeIn > 0 ? share / FadeIn : 1, FadeOut > 0 ? (1 - share) / FadeOut : 1});
        const Asset<Texture>& picture = _textures[particle.Picture];
        const Vec2 size = picture->Size() / picture->Size().y * particle.Size * glm::mix(1.0f, Growth, share);
        const auto [right, up] = list.FacingAxes(particle.Angle);
        list.Quads.push_back(
            {.Picture = &picture,
             .BottomLeft = particle.Position - (right * size.x + up * size.y) / 2.0f,
             .Across = right * size.x,
             .Up = up * size.y,
             .Look = {finish.Tint * particle.Paint * Color{}.WithAlpha(opacity), finish.Grey, finish.Glow},
             .When = list.TurnAt(Order, particle.Position),
             .Lead = Vec2(ParticleLead + size.y / 2),
             .IsAdditive = Additive});
    }
}

void Particles::Created() {
    for (const std::string& picture : Pictures)
        _textures.push_back(Load<Texture>(picture));
    if (_textures.empty())
        _textures.push_back(SoftSpot());
}

void Particles::Enabled() {
    Visual::Enabled();
    if (PlaysWhenEnabled)
        Play();
}

void Particles::Disabled() {
    Clear();
    Visual::Disabled();
}

void Particles::Update(float deltaTime) {
    const float seconds = deltaTime * std::max(Pace, 0.0f);
    if (_isEmitting)
        Emit(seconds);
    if (!_particles.empty())
        Move(seconds);
}

void Particles::Move(float seconds) {
    const float fall = Gravity * ScaleInWorld() * seconds, keptSpeed = std::exp(-Drag * seconds);
    for (Particle& particle : _particles) {
        particle.Age += seconds;
        particle.Velocity = (particle.Velocity - Axis::Up * fall) * keptSpeed;
        particle.Position += particle.Velocity * seconds;
        particle.Angle += particle.Spin * seconds;
    }
    std::erase_if(_particles, [](const Particle& particle) { return particle.Age >= particle.Life; });
}

void Particles::Emit(float seconds) {
    _due += Rate * (Loop ? seconds : std::min(seconds, Duration - _playedSeconds));
    _playedSeconds += seconds;
    for (; _due >= 1 && _particles.size() < MostParticles; --_due)
        _particles.push_back(Born());
    _due = glm::fract(_due);
    _isEmitting = Rate > 0 && (Loop || _playedSeconds < Duration);
}

Particles::Particle Particles::Born() const {
    const Vec3 spot{Within({-0.5f, 0.5f}), Within({-0.5f, 0.5f}), Within({-0.5f, 0.5f})};
    const Vec3 heading = glm::mat3(GetNode()->WorldMatrix()) * Strayed(Direction, Spread);
    return {.Position = GetNode()->ToWorld(spot * Area),
            .Velocity = heading * Within(Speed),
            .Age = 0,
            .Life = Within(Life),
            .Size = Within(Size) * ScaleInWorld(),
            .Angle = Spin == Vec2(0) ? 0 : Within({0, 360}),
            .Spin = Within(Spin),
            .Paint = Colors.empty() ? Color{} : Colors[AnyIndex(Colors.size())],
            .Picture = AnyIndex(_textures.size())};
}

float Particles::ScaleInWorld() const {
    return glm::length(GetNode()->WorldMatrix()[1]);
}

Node* PlayBurst(std::string_view templatePath, Vec3 position) {
    const Asset<Template> origin = Load<Template>(templatePath);
    if (!origin)
        return nullptr;
    Node* node = TakeFromPool(origin)->GetNode();
    node->SetPosition(position);
    node->SetActive(true);
    Particles::PlayAll(*node);
    return node;
}

}  // namespace engine
