/*
 * Shows the form inputs of the app in their sizes and states, with most of the live ones tied
 * together. One text, one pupil number and one on/off flag are shared across the pieces, so a
 * change in one input shows at once in the others that use the same state. Inputs with a fixed
 * value or none show a single state, such as an error, a disabled row or a partly checked box.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { EmailInput } from '@/features/accounts/EmailInput';
import { PasswordInput } from '@/features/accounts/PasswordInput';
import { VTextInput } from '@/features/accounts/VTextInput';
import { CheckBox } from '@/kit/forms/CheckBox';
import { CheckRow } from '@/kit/forms/CheckRow';
import { ClosedWhileSending } from '@/kit/forms/ClosedWhileSending';
import { DropdownInput } from '@/kit/forms/DropdownInput';
import { FormField } from '@/kit/forms/FormField';
import { MenuOptions } from '@/kit/forms/MenuOptions';
import { MultilineTextInput } from '@/kit/forms/MultilineTextInput';
import { SelectAllCheckbox } from '@/kit/forms/SelectAllCheckbox';
import { SwitchSelector } from '@/kit/forms/SwitchSelector';
import { TextInput } from '@/kit/forms/TextInput';
import { ProfilePicture } from '@/kit/media/ProfilePicture';
import { longText, Piece, StyledText } from './Piece';

/**
 * Here values start at 1 like the labels, so value 3 belongs to "3. Estudante", which sits at
 * index 2. Look an entry up by its value and not by its position.
 */
const pupils = Array.from({ length: 35 }, (_, index) => ({ label: `${index + 1}. Estudante`, value: index + 1 }));
/**
 * Narrows the editable dropdown to labels that begin with the typed text. "3" leaves 7 of them (3
 * and 30 to 35), "12" leaves one, and an empty text leaves all 35. The match is against the whole
 * label, so typing "Est" finds none.
 */
const startsWith = (text: string) => pupils.filter(({ label }) => label.startsWith(text));

export function FormPieces() {
  // Feeds the text, e-mail and password inputs that pass setText, and also the editable dropdown.
  // Picking pupil 12 there stores "12. Estudante", which then appears in all of those inputs. That
  // text equals the full label, so the dropdown's own list shrinks to that one option.
  const [text, setText] = useState('');
  // Shared by MenuOptions and the dropdowns. The one with value null still calls setPupil when an
  // option is picked, so the others move to the new pupil while it goes on showing its
  // placeholder.
  const [pupil, setPupil] = useState(3);
  // Starts true, which means open in the ClosedWhileSending piece: isSending receives the
  // negation, so switching "Aberto" off closes the input below it. The same flag drives the check
  // box for the terms and two of the check rows, one of them inverted, so one press ticks one row
  // and clears the other.
  const [isOn, setOn] = useState(true);
  // Spread into the three check boxes to align them to the start. The as const keeps 'flex-start'
  // as a literal type, where a plain object would widen it to string and no longer fit a style
  // type.
  const left = { containerStyles: { justifyContent: 'flex-start' } } as const;
  // MenuOptions gets 35 options in a box 220 high, so the list is far longer than its space. The
  // empty View at the end leaves 200 of blank room under the last dropdowns, which are told not to
  // use a modal. SelectAllCheckbox has a fixed empty selection and setters that do nothing, so
  // pressing it selects nothing here.
  return (
    <>
      <Piece name="VTextInput" onDark isRow={false}>
        <VTextInput placeholder="E-mail ou usuário" value={text} onChangeText={setText} />
        <VTextInput placeholder="Com texto que não se copia" value="ana.souza" disableCopying />
        <VTextInput placeholder="Senha" value="123" secureTextEntry hasError />
      </Piece>
      <Piece name="FormField" isRow={false}>
        <FormField label="Nome completo" isMandatory help="Como está na lista da escola" helpIconName="information">
          <TextInput value={text} onChange={setText} placeholder="Ana Souza" />
        </FormField>
        <FormField label="Turma" errorMessage={longText}>
          <TextInput value="9º Z" />
        </FormField>
        <FormField label="Com lugar para o erro" showReservedSpaceForError>
          <TextInput value={text} onChange={setText} />
        </FormField>
      </Piece>
      <Piece name="ClosedWhileSending" isRow={false}>
        <SwitchSelector label="Aberto" value={isOn} onValueChange={setOn} />
        <ClosedWhileSending isSending={!isOn}>
          <TextInput value={text} onChange={setText} placeholder="Fechado durante o envio" />
        </ClosedWhileSending>
      </Piece>
      <Piece name="TextInput" isRow={false}>
        <TextInput placeholder="Vazio" />
        <TextInput value={text} onChange={setText} placeholder="Grande" size="large" />
        <TextInput value={text} onChange={setText} placeholder="Cresce com o texto" isExpandable />
      </Piece>
      <Piece name="EmailInput" isRow={false}>
        <EmailInput value={text} onChange={setText} placeholder="ana@escola.com.br" />
      </Piece>
      <Piece name="PasswordInput" isRow={false}>
        <PasswordInput value={text} onChange={setText} placeholder="Senha" />
        <PasswordInput value={text} onChange={setText} showLabel={false} size="large" />
      </Piece>
      <Piece name="MultilineTextInput" isRow={false}>
        <MultilineTextInput rendeBorderTop />
      </Piece>
      <Piece name="CheckBox" isRow={false}>
        <View style={{ gap: 18 }}>
          <CheckBox {...left} checked={isOn} onPress={() => setOn(!isOn)}>
            <StyledText>Li e aceito os termos de uso</StyledText>
          </CheckBox>
          <CheckBox {...left} checked partiallyChecked>
            <StyledText>Algumas turmas</StyledText>
          </CheckBox>
          <CheckBox {...left}>
            <StyledText style={{ flexShrink: 1 }}>{longText}</StyledText>
          </CheckBox>
        </View>
      </Piece>
      <Piece name="CheckRow" isRow={false}>
        <CheckRow isChecked={false} isPartlyChecked name="SELECIONAR TURMA INTEIRA" onPress={() => {}} />
        <CheckRow
          color={colors.VANTEL_PURPLE}
          isChecked={isOn}
          name="Ana Souza"
          onPress={() => setOn(!isOn)}
          picture={<ProfilePicture memberName="Ana Souza" pictureSize={32} />}
        />
        <CheckRow isChecked={!isOn} name={longText} onPress={() => setOn(!isOn)} />
        <CheckRow disabled isChecked name="6º A" onPress={() => {}} />
      </Piece>
      <Piece name="SelectAllCheckbox">
        <SelectAllCheckbox
          accessibilityLabel="Selecionar todas"
          onChangeCallback={() => {}}
          onSelectAllCallback={() => {}}
          options={[{ id: '6A', title: '6º A', component: null }]}
          selectedOptionsIds={[]}
          setSelectedOptionsIds={() => {}}
        />
      </Piece>
      <Piece name="SwitchSelector">
        <SwitchSelector label="Mostrar soluções" value={isOn} onValueChange={setOn} />
        <SwitchSelector label="Menor" value={!isOn} onValueChange={setOn} scale={0.7} />
        <SwitchSelector label="Inativo" disabled />
      </Piece>
      <Piece name="MenuOptions" isRow={false}>
        <View style={{ height: 220 }}>
          <View>
            <MenuOptions options={pupils} value={pupil} handleOptionPress={setPupil} />
          </View>
        </View>
      </Piece>
      <Piece name="DropdownInput" isRow={false}>
        <DropdownInput options={pupils} value={pupil} onChange={setPupil} />
        <DropdownInput options={pupils} value={null} onChange={setPupil} placeholder="Escolha" size="large" />
        <DropdownInput options={pupils} value={pupil} onChange={setPupil} useModal={false} />
        <DropdownInput
          options={startsWith(text)}
          value={text}
          onChange={(value) => setText(`${value}. Estudante`)}
          onChangeText={setText}
          placeholder="Número do estudante"
          editable
          useModal={false}
        />
        <View style={{ height: 200 }} />
      </Piece>
    </>
  );
}
