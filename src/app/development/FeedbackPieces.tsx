/*
 * Lays out spinners, progress circles, notification cards, one-time tips, error views and empty
 * screens in the states they can be given by props. Nothing here loads or fails: the callbacks do
 * nothing, and each state comes from fixed values, such as progress left out, 0, 0.426 and 1.
 * Several full-screen views sit in a View of fixed height, which gives them a bounded space inside
 * the gallery. The tip pieces alone read a store, a tiny one for each of two users.
 */
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { View } from 'react-native';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { colors } from '@/common/styles/colors';
import { GhostButton } from '@/kit/buttons/GhostButton';
import { DefaultContentBanner } from '@/kit/feedback/ContentBanner';
import { EmptyScreenContent } from '@/kit/feedback/EmptyScreenContent';
import {
  BaseErrorComponent,
  BasicPermanentErrorComponent,
  BasicRetryComponent,
  EscapablePermanentErrorComponent,
  EscapableRetryComponent,
} from '@/kit/feedback/errorViews';
import { MobileAccessBlocker } from '@/kit/feedback/MobileAccessBlocker';
import { NotificationCard } from '@/kit/feedback/NotificationCard';
import { OfflineView } from '@/kit/feedback/OfflineView';
import { ProgressCircle } from '@/kit/feedback/ProgressCircle';
import { BaseSpinner, Spinner } from '@/kit/feedback/Spinner';
import { UnavailableContent } from '@/kit/feedback/UnavailableContent';
import { type OneTimeProps, oneTimeShow } from '@/kit/tips/oneTimeShow';
import { longText, Piece } from './Piece';

/**
 * Stands in for handlers that a component expects, so its button is drawn and can be pressed
 * without effect.
 */
const nothing = () => {};
/**
 * The text and action pair that BaseErrorComponent takes for its primary button; the secondary one
 * is written in place with the same shape.
 */
const retry = { text: 'Tentar novamente', action: nothing };

/**
 * As a const, its type is the exact string and not string in general. OneTimeProps<typeof tipKey>
 * depends on that to type the prop that carries this name.
 */
const tipKey = 'tipOfTheKit';
/**
 * oneTimeShow takes the key first and the component second, and supplies the one-time props, so
 * the caller passes just name. The rest object tip gathers what remains, including the prop called
 * tipOfTheKit. Each Tip is under its own Provider with a different userId, so the same key can be
 * tried for two users side by side.
 */
const Tip = oneTimeShow(tipKey)(({ name, onShown, ...tip }: { name: string } & OneTimeProps<typeof tipKey>) => {
  // The tip counts as new when oneTimeReady is truthy and the flag under the key is not. Before it
  // is ready the label says "sem dica", the same as after the tip was shown, so a tip already seen
  // doesn't flash up while its state is still unknown.
  const isNew = tip.oneTimeReady && !tip[tipKey];
  // Pressing reports the tip as shown under the same key that isNew reads.
  return <GhostButton label={`${name}: ${isNew ? 'dica nova' : 'sem dica'}`} onPress={() => onShown(tipKey)} />;
});

/** What a screen shows while it waits, when it fails, and beside its content. */
export const FeedbackPieces = () => (
  <>
    <Piece name="BaseSpinner">
      <BaseSpinner />
      <BaseSpinner radius={5} color={colors.RED} />
      <BaseSpinner radius={30} thickness={8} />
    </Piece>
    <Piece name="Spinner">
      <Spinner />
    </Piece>
    <Piece name="ProgressCircle">
      <ProgressCircle />
      <ProgressCircle progress={0} />
      <ProgressCircle progress={0.426} text="Baixando">
        <MaterialIcons name="download" size={24} />
      </ProgressCircle>
      <ProgressCircle progress={1} borderWidth={1} thickness={6} />
    </Piece>
    <Piece name="NotificationCard" isRow={false}>
      <NotificationCard
        text="Conheça as novidades"
        icon={<MaterialIcons name="campaign" />}
        buttonText="Saiba mais"
        onDismiss={nothing}
      />
      <NotificationCard text={`${longText}. `.repeat(5)} onDismiss={nothing} />
      <NotificationCard
        text="Sem botão de fechar"
        shouldRenderCloseButton={false}
        backgroundColor={colors.DARK_BLUE}
        textColor={colors.NEUTRAL_LIGHTEST}
      />
    </Piece>
    <Piece name="oneTimeShow">
      {['Ana', 'Bruno'].map((name) => (
        <Provider key={name} store={createStore(() => ({ user: { userId: name } }))}>
          <Tip name={name} />
        </Provider>
      ))}
    </Piece>
    <Piece name="BasicRetryComponent" isRow={false}>
      <View style={{ height: 140 }}>
        <BasicRetryComponent performRetry={nothing} />
      </View>
    </Piece>
    <Piece name="EscapableRetryComponent" isRow={false}>
      <View style={{ height: 240 }}>
        <EscapableRetryComponent buttonType="back" performRetry={nothing} text={longText} />
      </View>
    </Piece>
    <Piece name="BasicPermanentErrorComponent" isRow={false}>
      <View style={{ height: 260 }}>
        <BasicPermanentErrorComponent />
      </View>
    </Piece>
    <Piece name="EscapablePermanentErrorComponent" isRow={false}>
      <View style={{ height: 400 }}>
        <EscapablePermanentErrorComponent buttonType="close" />
      </View>
    </Piece>
    <Piece name="BaseErrorComponent" isRow={false}>
      <View style={{ height: 400 }}>
        <BaseErrorComponent
          titleText="Capítulo não encontrado"
          helperText={longText}
          primaryBtnConfig={retry}
          secondaryBtnConfig={{ text: 'Voltar', action: nothing }}
        />
      </View>
    </Piece>
    <Piece name="OfflineView" isRow={false}>
      <OfflineView performRefresh={nothing} />
    </Piece>
    <Piece name="EmptyScreenContent" isRow={false}>
      <View style={{ height: 260 }}>
        <EmptyScreenContent icon={<MaterialIcons name="event" />}>{longText}</EmptyScreenContent>
      </View>
    </Piece>
    <Piece name="UnavailableContent" isRow={false}>
      <View style={{ height: 260 }}>
        <UnavailableContent />
      </View>
    </Piece>
    <Piece name="DefaultContentBanner" isRow={false}>
      <DefaultContentBanner year={2026} />
    </Piece>
    <Piece name="MobileAccessBlocker" isRow={false}>
      <View style={{ height: 480 }}>
        <MobileAccessBlocker featureDescriptionText="usar o portfólio" handleExitButtonPress={nothing} />
      </View>
    </Piece>
  </>
);
