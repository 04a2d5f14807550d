/*
 * Runs the staff as a loop of coroutines: a change calls SelectNextActivityForEmployee, which
 * picks gathering, taking an order or making a sweet, and the task it starts for a guest ends in
 * MakeReady, which calls the selector again. A guest goes from _visitorsWithNoOrders into a
 * VisitorOrder in _orders, which leaves the list when its last sweet has a maker and lives on in
 * the tasks that share it. Busy reserves an employee or a station and is set before the task
 * starts, so that the next selection passes over them.
 */
#include "candyshop/employees/SEventEmployee.h"

#include <spdlog/spdlog.h>

#include <algorithm>

#include "candyshop/island/CandyEventLevel.h"
#include "candyshop/machine/CandyMachineBalanceProvider.h"
#include "candyshop/machine/level/CandyMachineLevelInfo.h"
#include "candyshop/stations/EventMoneyStationInfo.h"
#include "config/LevelConfig.h"
#include "config/prices/EventBalanceConfig.h"
#include "core/pool/MPool.h"
#include "economy/income/MIncome.h"
#include "economy/speed/MSpeed.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/motion/Tweens.h"
#include "engine/world/particles/ParticleSystem.h"
#include "park/buildings/BuildingComponent.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/Turning.h"
#include "park/characters/WalkableInfo.h"
#include "park/employees/OutfitBuffInfluenceInfo.h"
#include "park/employees/SEmployee.h"
#include "park/employees/UnpackingInfo.h"
#include "park/levels/MGame.h"
#include "park/levels/RunningLevel.h"
#include "park/marks/ParkMarks.h"
#include "park/speech/SpeechBubble.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/StationInfo.h"
#include "park/visitors/VisitorInfo.h"

static const ContentKind<SEventEmployee> sEventEmployeeKind;

Task<> SEventEmployee::OnSystemEnable() {
    LifetimeDisposables.Add(First(
        _needs->mGame.CurrentLevel, [](const Level* level) { return level != nullptr; },
        [this](Level* level) {
            // Until this is set the selector returns at once, and guests who came earlier just
            // stay in their list. The cast to a reference throws if the level is of another type.
            _candyMachineLevel = &dynamic_cast<CandyEventLevel&>(*level).CandyMachineLevel();
            LifetimeDisposables.Add(_candyMachineLevel->Quitted.Subscribe([this] { OnMachineQuitted(); }));
            // A total above zero calls the free staff to the machine. A fall to zero doesn't
            // release those already there: they stay until Quitted, or until they leave the job.
            LifetimeDisposables.Add(_needs->candyMachineBalanceProvider.TotalTokenAmountChanged.Subscribe(
                [this] { SelectNextActivityForEmployee(); }));
        }));
    co_return;
}

void SEventEmployee::OnInfoRegistered(EventProductionStation&) { SelectNextActivityForEmployee(); }

void SEventEmployee::OnInfoRegistered(EventReceptionBuilding& reception) {
    WhileBothLast(reception, reception.VisitorArrived.Subscribe([this](VisitorInfo* visitor) {
        _visitorsWithNoOrders.push_back(visitor);
        SelectNextActivityForEmployee();
    }));
}

void SEventEmployee::OnInfoRegistered(EmployeeInfo& employee) {
    SEmployee::FollowSpeeds(employee, _needs->mRemoteConfig, _needs->levelStats, _needs->mSpeed);
    Subscriptions& lifetime = employee.LifetimeDisposables;
    const auto& unpacking = employee.UnpackingInfo->UnpackingParams;
    // There are two ways into work: an employee in the initial unpacking state starts without the
    // joy animation, while one who reaches the unpacked state shows it first.
    lifetime.Add(First(
        unpacking, [](const UnpackingParams& now) { return now == UnpackingInfo::InitialUnpackingParams; },
        [this, &employee](const UnpackingParams&) { StartTask("first job", DoInitialEmployee(&employee)); }));
    lifetime.Add(unpacking.Subscribe([this, &employee](const UnpackingParams& now) {
        if (now == UnpackingInfo::UnpackedUnpackingParams) StartTask("unpacked", OnUnpacked(&employee));
    }));
    lifetime.Add(employee.EmployeeLeaving.SubscribeChanges([this, &employee](bool leaves) {
        if (leaves) LeaveMachine(employee);
    }));
}

Task<> SEventEmployee::DoInitialEmployee(EmployeeInfo* employee) {
    SelectNextActivityForEmployee();
    co_await Frames{2};
    // The selection above, or another one in these two frames, may have given this employee a job
    // already. MakeReady would clear Busy in the middle of it, so it is called only for one who is
    // still free and Idle.
    if (!employee->Busy && employee->CharacterInfo->State.Get() == CharacterState::Idle) MakeReady(*employee);
}

Task<> SEventEmployee::OnUnpacked(EmployeeInfo* employee) {
    co_await SEmployee::ShowJoy(employee);
    // Showing joy takes time, and GatherAtMachine may take an unpacked employee meanwhile. Without
    // this check, MakeReady would free somebody who is on the way to the machine.
    if (!employee->Busy && !employee->EmployeeLeaving.Get()) MakeReady(*employee);
}

// Call it only for an employee whose job is over, since Busy is cleared unconditionally. Busy and
// the state are reset before the selection at the end, so that this same employee can be chosen at
// once.
void SEventEmployee::MakeReady(EmployeeInfo& employee) {
    employee.CanShowDialogueBubble = true;
    employee.Busy = false;
    employee.CharacterInfo->State.Set(CharacterState::Sleeping);
    employee.CharacterInfo->OnServingFinished.Raise(nullptr);
    SelectNextActivityForEmployee();
}

// The order is strict: tokens come before guests without an order, and those before production.
// Apart from the gathering, one call starts one job at most: with two free employees and one
// waiting guest, one is sent to the guest, and the other gets work when a later call finds the
// queue empty.
void SEventEmployee::SelectNextActivityForEmployee() {
    if (!_candyMachineLevel) return; // the park begins
    if (_needs->candyMachineBalanceProvider.TotalTokenAmount() > 0)
        GatherAtMachine();
    else if (!_visitorsWithNoOrders.empty())
        SelectEmployeeToTakeOrder();
    else
        SelectEmployeeToProcessOrder();
}

EmployeeInfo* SEventEmployee::FindNearestSleepingEmployee(const Object& place) const {
    return SEmployee::FindFree(All<EmployeeInfo>(), place.Position());
}

// Finishes when the point is reached, so callers can act at the place right after awaiting it. The
// look is a direction and not a place: TakeOrder passes guest minus point, so a guest at (3, 0, 5)
// and a point at (3, 0, 2) give (0, 0, 3).
Task<> SEventEmployee::Walk(EmployeeInfo* employee, Vec3 place, Vec3 look) {
    WalkableInfo& walkable = *employee->CharacterInfo->WalkableComponent;
    walkable.SetTarget.Raise(place);
    walkable.WalkingDisposables.Add(
        walkable.OnCanRotate.SubscribeOnce([this, &walkable, look] { TurnTo(_needs->tweens, walkable, look, 0.3); }));
    co_await Next{walkable.OnPointReached};
}

// Can be called at each change of the tokens: those already gathered are Busy and are passed over,
// so nobody takes a second point.
void SEventEmployee::GatherAtMachine() {
    for (EmployeeInfo* employee : All<EmployeeInfo>()) {
        if (employee->Busy || employee->EmployeeLeaving.Get() ||
            !employee->UnpackingInfo->UnpackingParams.Get().IsUnpacked)
            continue;
        Object& point = _candyMachineLevel->GetPointNearMachine();
        // Noted before the task starts, because GoToMachine looks for this entry after its walk
        // and LeaveMachine needs the point to give it back.
        _atMachine[employee] = &point;
        employee->Busy = true;
        StartTask("to the machine", GoToMachine(employee, &point));
    }
}

Task<> SEventEmployee::GoToMachine(EmployeeInfo* employee, Object* point) {
    const Vec3 look = _candyMachineLevel->Owner().Position() - point->Position();
    CharacterInfo& character = *employee->CharacterInfo;
    character.State.Set(CharacterState::Walking);
    co_await Walk(employee, point->Position(), look);
    // Without the entry, LeaveMachine has already released this employee, who may have another job
    // by now. Going on would overwrite that job's state with Idle.
    if (!_atMachine.contains(employee)) co_return; // the last token was spent meanwhile
    // Busy stays set while the employee waves, so no order is given to them until LeaveMachine.
    character.State.Set(CharacterState::Idle);
    character.Animator->SetWaving();
    TurnTo(_needs->tweens, *character.WalkableComponent, look, 0.4);
}

void SEventEmployee::OnMachineQuitted() {
    // With tokens left everybody stays for the next game. Otherwise each one released goes through
    // MakeReady and may get a job before the next is released.
    if (_needs->candyMachineBalanceProvider.TotalTokenAmount() > 0) return;
    for (EmployeeInfo* employee : All<EmployeeInfo>()) LeaveMachine(*employee);
}

// Does nothing for an employee who holds no point, so callers can pass anybody. Erasing the entry
// is also what stops a GoToMachine that is still walking.
void SEventEmployee::LeaveMachine(EmployeeInfo& employee) {
    const auto place = _atMachine.find(&employee);
    if (place == _atMachine.end()) return;
    _candyMachineLevel->ReturnPoint(*place->second);
    _atMachine.erase(place);
    MakeReady(employee);
}

void SEventEmployee::SelectEmployeeToTakeOrder() {
    VisitorInfo& visitor = *_visitorsWithNoOrders.front();
    EmployeeInfo* employee = FindNearestSleepingEmployee(visitor.Owner());
    if (!employee) return;
    const auto& receptions = All<EventReceptionBuilding>();
    const auto own = std::ranges::find_if(receptions, [&](const auto* it) { return it->HasVisitor(visitor); });
    // Removed only once an employee is found, so with nobody free the guest keeps the first place.
    // It happens before the counter is checked, so each repeat through the selector below has one
    // guest fewer and the recursion ends.
    _visitorsWithNoOrders.erase(_visitorsWithNoOrders.begin());
    if (own == receptions.end()) { // it would keep all others waiting
        spdlog::error("Yeah sometyhing broke again {}", visitor.Owner().name);
        return SelectNextActivityForEmployee();
    }
    employee->Busy = true;
    StartTask("take an order", TakeOrder(employee, &visitor, *own));
}

Task<> SEventEmployee::TakeOrder(EmployeeInfo* employee, VisitorInfo* visitor, EventReceptionBuilding* reception) {
    CharacterInfo& character = *employee->CharacterInfo;
    const Object& point = reception->GetEmployeePoint(*visitor);
    character.State.Set(CharacterState::Walking);
    co_await Walk(employee, point.Position(), visitor->Owner().Position() - point.Position());

    employee->CanShowDialogueBubble = false;
    const bool isInstant = employee->OutfitBuffInfluenceInfo->DrawInstantService();
    // The guest may have been given up during the walk. Then no order is made, and the employee
    // just becomes free again.
    if (!visitor->WantsToBeDestroyed) {
        character.CurrentStation = nullptr;
        character.State.Set(CharacterState::Processing);
        character.Animator->SetReceptionProcessing();
        if (!isInstant) {
            // Both multipliers shorten the service: 8 seconds with a speed of 2 and an outfit
            // multiplier of 2 take 2 seconds. An instant service skips the wait and the progress
            // display.
            const float duration = _needs->runningLevel.GetSettings()._receptionDur /
                                   _needs->mSpeed.SpeedMultiplier().Get() /
                                   employee->OutfitBuffInfluenceInfo->OutfitServiceSpeedMultiplier();
            character.ShowProcessing.Raise(duration);
            co_await Seconds{static_cast<double>(duration)};
        }
        GenerateOrder(*visitor, *reception);
    }
    MakeReady(*employee);
}

void SEventEmployee::GenerateOrder(VisitorInfo& visitor, EventReceptionBuilding& reception) {
    const int amount = _needs->random.Whole("OrderAmount", 1, 4);
    const StationType kind = GetStationType();
    // Both counts start at the amount but fall at different times: AmountRequested when an
    // employee is sent to make a sweet, AmountServed when one is handed over. Of 3 sweets, with
    // two sent for and one delivered, they are 1 and 2.
    _orders.push_back(std::make_shared<VisitorOrder>(VisitorOrder{&visitor, amount, amount, kind, &reception}));
    visitor.SpeechBubble->Show(kind);
    visitor.SpeechBubble->SetAmount(amount);
    // The employee who took the order is still Busy here, so the first sweet goes to somebody else
    // if anyone is free. MakeReady selects again for this one right after.
    SelectNextActivityForEmployee();
}

// What is made at more worktops is wanted more often. Before there is any, guests ask for what comes first.
StationType SEventEmployee::GetStationType() const {
    const auto& stations = All<EventProductionStation>();
    if (stations.Count() == 0) return _needs->levelConfig._stationSequence.front();
    // Draws a station and not a kind: with two worktops of one kind and one of another, two of the
    // three indices give the first kind.
    return (*std::next(stations.begin(), _needs->random.Index("OrderedSweet", static_cast<int>(stations.Count()))))
        ->Type();
}

EventProductionStation* SEventEmployee::FreeStationFor(StationType kind) const {
    for (EventProductionStation* station : All<EventProductionStation>())
        if (station->Type() == kind && !station->Busy) return station;
    return nullptr;
}

// Only for the oldest order that can be worked at.
void SEventEmployee::SelectEmployeeToProcessOrder() {
    for (const Order& waiting : _orders) {
        EventProductionStation* station = FreeStationFor(waiting->Type);
        if (!station) continue;
        EmployeeInfo* employee = FindNearestSleepingEmployee(station->Owner());
        // A missing station rules out only this order and the loop goes on, but without a free
        // employee the search ends.
        if (!employee) return;
        // A copy, because waiting refers to an element of _orders that the erase below may remove
        // or overwrite. The loop must also be left after that erase, as its iterators are no
        // longer valid.
        const Order order = waiting;
        // An order for 2 stays in the list at 1 after the first employee is sent, and goes at 0
        // with the second, though neither sweet is delivered yet.
        if (--order->AmountRequested == 0) std::erase(_orders, order);
        employee->Busy = station->Busy = true;
        return static_cast<void>(StartTask("make a sweet", MakeOrder(employee, order, station)));
    }
}

// The order is taken by value, so the coroutine keeps it alive after it has left _orders.
Task<> SEventEmployee::MakeOrder(EmployeeInfo* employee, Order order, EventProductionStation* station) {
    const Object& point = *station->StationInfo->EmployeePoint;
    employee->CharacterInfo->State.Set(CharacterState::Walking);
    co_await Walk(employee, point.Position(), ForwardOf(point.Rotation()));

    employee->CanShowDialogueBubble = false;
    // Drawn once for each sweet and passed on, so that the making and the reported sale agree on
    // whether it was instant.
    const bool isInstant = employee->OutfitBuffInfluenceInfo->DrawInstantService();
    co_await Produce(employee, station, isInstant);
    // Freed before the delivery, so the worktop isn't blocked while the sweet is carried. It must
    // come before the selection, which passes over busy stations.
    station->Busy = false;
    SelectNextActivityForEmployee(); // somebody else can use it
    co_await Deliver(employee, order, station, isInstant);
    FinishOrder(*employee, *order);
}

Task<> SEventEmployee::Produce(EmployeeInfo* employee, EventProductionStation* station, bool isInstant) {
    CharacterInfo& character = *employee->CharacterInfo;
    const float duration = station->StationInfo->BuildingInfo->BuildingComponent->ProcessingDuration() /
                           employee->OutfitBuffInfluenceInfo->OutfitServiceSpeedMultiplier();
    if (!isInstant) character.ShowProcessing.Raise(duration);
    character.CurrentStation = nullptr;
    character.State.Set(CharacterState::Processing);
    character.Animator->SetCooking();
    // Leaves before the steam and the pulse begin, so there is nothing to stop for an instant
    // sweet.
    if (isInstant) co_return;
    Object& worktop = station->Owner();
    const Tween pulse =
        _needs->tweens.Scale(worktop, Vec3(1.08f), 0.4).With(Ease::InOutSine).BackAndForth().Forever().ForShow();
    station->_steam->Play();
    co_await Seconds{static_cast<double>(duration)};
    station->_steam->Stop();
    // The pulse has no end of its own and may be cut at any size up to 1.08, so the scale is set
    // back to 1 afterwards.
    pulse.Kill();
    worktop.SetLocalScale(Vec3(1));
}

Task<> SEventEmployee::Deliver(EmployeeInfo* employee, Order order, EventProductionStation* station, bool isInstant) {
    const Object& point = order->building->GetEmployeePoint(*order->VisitorInfo);
    CharacterInfo& character = *employee->CharacterInfo;
    character.State.Set(CharacterState::Walking);
    character.Animator->SetCarryItem();
    PooledBehaviour& item =
        _needs->mPool.Get(station->GetCarryItem(), {.parent = &employee->Owner(), .localPosition = _carryPoint});
    // Read once before the walk, so the mark and the sale share the same base even if the income
    // changes on the way. The multiplier is read on arrival: 50 with a multiplier of 2 is sold as
    // 100.
    const double income = station->StationInfo->BuildingInfo->BuildingComponent->CurrentIncome();
    _needs->parkMarks.ShowCarried(income, item.Owner(), _needs->mIncome.IsDoubled());
    co_await Walk(employee, point.Position(), ForwardOf(point.Rotation()));

    _needs->mPool.Free(item);
    station->MoneyStationInfo->ItemSold.Raise(
        {income * static_cast<double>(_needs->mIncome.GetIncomeMultiplier(order->Type)), order->VisitorInfo,
         isInstant});
}

// Counts down what the guest still waits for, so the sweets of one order may arrive in any
// sequence. Only the one that brings the count to 0 completes the order and moves the guest out.
void SEventEmployee::FinishOrder(EmployeeInfo& employee, VisitorOrder& order) {
    VisitorInfo& visitor = *order.VisitorInfo;
    visitor.SpeechBubble->SetAmount(--order.AmountServed);
    if (order.AmountServed == 0) {
        _needs->mGame.VisitorServed.Raise();
        visitor.SpeechBubble->Hide();
        order.building->MoveVisitorOut(visitor);
    }
    MakeReady(employee);
}
